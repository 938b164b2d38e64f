/** How long real devices need between two pieces of work, in milliseconds. Tests have none of it. */
export const devicePauses = {
  /** Who cancels does so from several places at once. */
  beforeCancel: 100,
  aroundSilentRead: 600,
  aroundFingerprint: 1000,
  betweenSearches: 2000,
}
