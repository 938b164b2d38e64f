import { getErrorText } from '@shared/errors/getErrorText'
import { readErrorFields } from '@shared/errors/readErrorFields'
import { ETranslations } from '@shared/locale/ETranslations'

const problems = new Set<string | undefined>([
  ETranslations.custom_rpc_login,
  ETranslations.global_request_limit,
])

/** What a node has against whoever asks it. It may well be the network's. */
export const findNodeProblem = (error: unknown): string | undefined =>
  problems.has(readErrorFields(error).key) ? getErrorText(error) : undefined
