-- The formulas of a fight. "self" shows the attacker as ATK_… and the one who is hit as DEF_…; Factor and chances are parts per 10,000.

local WHOLE = 10000
local ADVANTAGE = 1.25

-- Resistance takes its full toll from a whole blow, and its share from each of many small ones. A tenth always gets through.
local function harm(resistance, bonus)
  local factor = self.Factor / WHOLE
  local blow = self.ATK_Attack * factor
  return math.floor(math.max(blow - resistance * math.min(factor, 1), blow / 10) * bonus)
end

-- Light prevails over dark, dark over chaos, chaos over light.
local function against(attackOfTheWeaker)
  return attackOfTheWeaker > 0 and ADVANTAGE or 1
end

function KZ_Combat_CalcLightHarm() return harm(self.DEF_LightDef, against(self.DEF_DarkAtt)) end
function KZ_Combat_CalcDarkHarm() return harm(self.DEF_DarkDef, against(self.DEF_ChaosAtt)) end
function KZ_Combat_CalcChaosHarm() return harm(self.DEF_ChaosDef, against(self.DEF_LightAtt)) end

function KZ_Combat_CalcHarm()
  if self.ATK_DarkAtt > 0 then return KZ_Combat_CalcDarkHarm() end
  if self.ATK_ChaosAtt > 0 then return KZ_Combat_CalcChaosHarm() end
  return KZ_Combat_CalcLightHarm()
end

function KZ_Combat_CriticalCheck() return self:RandomCheckCritical(self.ATK_Critical - self.DEF_Toughness) end
function KZ_Combat_CriticalHarm() return math.floor(self.Harm * 1.5) end

-- Who evades by luck is only grazed: a blow that is seen to land never does nothing.
function KZ_Combat_DodgeCheck() return self:RandomCheck(self.DEF_Dodge - self.ATK_Hit) end
function KZ_Combat_DodgeHarm() return math.floor(self.Harm / 2) end
