import type { BadgeType } from '@components/index'

const badgeTypes: readonly BadgeType[] = ['info', 'warning', 'critical']

/**
 * The server may know more kinds of badges than the app. Names that the user has given are green: a thief's address with
 * such a mark would pass for a saved recipient.
 */
export const toBadgeType = (type?: string): BadgeType =>
  type === 'success' ? 'info' : (badgeTypes.find((known) => known === type) ?? 'default')
