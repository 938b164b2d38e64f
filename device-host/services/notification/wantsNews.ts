import type { Client } from './Client'

/** Whoever doesn't isn't watched. */
export const wantsNews = ({ settings }: Client): boolean =>
  settings.pushEnabled && settings.accountActivityPushEnabled
