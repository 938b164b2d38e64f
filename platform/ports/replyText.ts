/*
 * Decodes a reply's bytes as UTF-8; malformed ones become U+FFFD, without an error.
 */
import type { Reply } from './requests'

export const replyText = ({ body }: Pick<Reply, 'body'>): string => new TextDecoder().decode(body)
