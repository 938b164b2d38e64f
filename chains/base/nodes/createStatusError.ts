import type { Reply } from '@platform/ports/requests'
import { ResponseError } from '@shared/errors'
import { describeStatus } from '@shared/errors/describeStatus'
import { ETranslations } from '@shared/locale/ETranslations'
import { saysTooManyRequests } from './saysTooManyRequests'

/** For a reply without words of a node: what stands before it has answered, or nothing but a status has come. */
export function createStatusError({ status }: Pick<Reply, 'status'>, text = ''): ResponseError {
  const message = `The node can’t answer now (status ${status}). Try again in a moment.`
  const code = saysTooManyRequests({ text }) ? 429 : status
  const key = code === 401 ? ETranslations.custom_rpc_login : describeStatus(code)
  return Object.assign(new ResponseError(message, text.slice(0, 500)), { key })
}
