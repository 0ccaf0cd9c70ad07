-- What gates and switches show and sound like.

function burst()
  LuaConfig.PlayEffectAtCollision(self, "Prefab/Effect/eff_gate_burst", 0, 0, 0)
end

function press()
  LuaConfig.PlayEffectAtCollision(self, "Prefab/Effect/eff_plate_press", 0, 0, 0)
end
