global using Code = Kazro.Protocol.Code;
