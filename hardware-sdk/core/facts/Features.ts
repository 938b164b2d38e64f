import type { MessageOf } from '../../protocol/messageTable'

/** What a device tells of itself. */
export type Features = MessageOf<'Features'>
