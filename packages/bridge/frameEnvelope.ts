/** What travels between two windows, told apart from the messages of others. */
export type FrameEnvelope = { channel: string; frameName: string; payload: unknown; direction: '' }

export const isFrameEnvelope = (
  data: unknown,
  { channel, frameName }: Pick<FrameEnvelope, 'channel' | 'frameName'>,
): data is FrameEnvelope =>
  typeof data === 'object' &&
  data !== null &&
  Reflect.get(data, 'channel') === channel &&
  Reflect.get(data, 'frameName') === frameName

/** Between a site's page and the wallet around it. */
export const siteChannel = { channel: 'kelvra-site', pageName: 'page', walletName: 'wallet' }

/** The last word of a site's page, beside the bridge's messages. */
export type Farewell = { leaving: string }

export const isFarewell = (payload: unknown): payload is Farewell =>
  typeof payload === 'object' && payload !== null && typeof Reflect.get(payload, 'leaving') === 'string'
