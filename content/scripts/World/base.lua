-- The defence of a base: its buttons, its rounds, its harm and its weapon.

local SECONDS_TO_ROUND = 4

function begin()
  LuaConfig.ActivateExtraButton(self)
end

function countDown(incomer)
  LuaConfig.StartTimerAtTrigger(self, incomer, SECONDS_TO_ROUND)
end

function round(incomer)
  LuaConfig.DeceaseRoundAtTrigger(self, incomer)
end

function attacked(incomer)
  LuaConfig.PlayEffectAtCollision(self, "Prefab/Effect/eff_base_hurt", 0, 0, 0)
  LuaConfig.AttackBaseEnterTrigger(self, incomer)
end

function fire()
  LuaConfig.PlayEffectAtCollision(self, "Prefab/Effect/eff_base_weapon", 0, 0, 0)
end
