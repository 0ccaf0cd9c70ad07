namespace Kazro.Client.Ui;

// What the screens of this folder can be told.

public delegate void UICmd_UI_City__OpenCharacter();
public delegate void UICmd_UI_City__OpenShop();
public delegate void UICmd_UI_City__OpenMail();
public delegate void UICmd_UI_City__OpenPackage();
public delegate void UICmd_UI_CityNearPlayer__SetContent(List<Player> in_player);
