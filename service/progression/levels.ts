const xpForLevel = (level: number) => 75 + 25 * level;

/** Returns the level for an amount of XP. Every level takes a little more than the one before. */
export function levelOf(totalXp: number) {
  let level = 1;
  let levelXp = totalXp;
  while (levelXp >= xpForLevel(level)) {
    levelXp -= xpForLevel(level);
    level += 1;
  }
  return { level, levelXp, nextLevelXp: xpForLevel(level) };
}
