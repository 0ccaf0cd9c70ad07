-- What a monster does while it isn't its turn. The numbers: nearer than this it steps back, farther than that forward,
-- and in between the chances in per cent to go left, right, forward and back.

function circle()
    self:ChangeWatchOnMoveAction(2.2, 99, 35, 35, 0, 0)
end

function prowl()
    self:ChangeWatchOnMoveAction(3.2, 99, 45, 45, 0, 0)
end

function shy()
    self:ChangeWatchOnMoveAction(6, 99, 30, 30, 0, 0)
end

function stand()
    self:ChangeWatchOnMoveAction(-1, 99, 0, 0, 0, 0)
end
