using System.Text.RegularExpressions;

namespace Kazro.ContentTool;

/// <summary>The game ignores a link that doesn't fit: here it is a fault.</summary>
static partial class JumpLinks
{
    public static IEnumerable<string> Faults(List<Sheet.Cell> cells, Func<string, string, bool> exists)
    {
        foreach (Sheet.Cell cell in cells.Where(static cell => cell.Column is "gotoUI" or "failGoto"))
            foreach (string entry in cell.Text.Split('|'))
            {
                // After a defeat a link stands behind the key of its button's text and picture: "1#key#link".
                string[] parts = entry.Split('#');
                if (parts.Length == 3 && !exists("asset", "UI/texture/GotoIcon/" + parts[1]))
                    yield return cell.Fault($"{parts[1]} has no picture");
                string link = parts[^1];
                if (link.Length == 0) continue;
                Match match = Link().Match(link);
                if (!match.Success) yield return cell.Fault($"the link {link} leads nowhere: JumpLinks.cs has all forms");
                else if (match.Groups["level"] is { Success: true, Value: var level } && !exists("GameData_Level", level))
                    yield return cell.Fault($"the link {link} leads to no level");
            }
    }

    /// <summary>All forms that HelperGotoUI follows.</summary>
    [GeneratedRegex("""
        ^(https?://.+ | 交易 | 段位评级 | 提升段位评级 | 成就 | 地图 | 故事 | 邮件 | 任务 | 公告 | 新手引导图 | 委托 | 好友 | 礼包 | 外观
        | 商店/\d+ | 商店切页/\w+/\d+ | 活动/\d+ | 角色(/(提升等级|核心|技能|星盘|觉醒))?
        | 目标/(每日目标|七日|签到|活跃度(/(每日任务|赛季任务))?|(限时签到|活动每日任务)(/\d+)?) | 目标2/(月卡|成长基金)
        | 挑战(/[123](/(?<level>\d+))?)? | 图鉴(/[^/]+)? | 抽卡(/\d+){0,2} | 设置(/(音频|游戏|操作|画质|黑名单|兑换))?)$
        """, RegexOptions.IgnorePatternWhitespace)]
    private static partial Regex Link();
}
