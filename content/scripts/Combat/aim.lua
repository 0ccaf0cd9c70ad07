-- For timelines that need somebody to aim at. "self" is the attack.

local function hasTarget()
  local target = self:GetCombater().SkillTarget
  return target ~= nil and target.Alive
end

-- Switching in with nobody near is only switching.
function or_rest()
  if not hasTarget() then self:CreateAction("") end
end

-- What would come down on the target comes down around the fighter.
function or_self()
  if not hasTarget() then self:SetSkillTarget(self:GetCombater(), nil) end
end

-- Afterwards, or the camera would mark him as its target.
function not_self()
  if self:GetCombater().SkillTarget == self:GetCombater() then self:SetSkillTarget(nil, nil) end
end

-- Who dodges without a direction isn't carried through his enemy: he goes back from him.
function or_back()
  if hasTarget() and not self:IsSteered() then self:CreateAction(self.Action .. "_back") end
end
