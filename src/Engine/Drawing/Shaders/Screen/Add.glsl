like Screen/Blur
blend add
