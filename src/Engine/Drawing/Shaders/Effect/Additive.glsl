// Light: brightens what is behind it.
like Effect/Alpha
blend add
define ADDS
