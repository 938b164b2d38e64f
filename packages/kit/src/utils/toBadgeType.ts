import type { BadgeType } from '@components/index'

const badgeTypes: readonly BadgeType[] = ['success', 'info', 'warning', 'critical', 'default']

/** The server may know more kinds of badges than the app. */
export const toBadgeType = (type?: string): BadgeType =>
  badgeTypes.find((known) => known === type) ?? 'default'
