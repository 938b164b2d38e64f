import { ETranslations } from '@shared/locale/ETranslations'

/** What users read where a server, or whatever stands before it, has answered with a mere status. */
export function describeStatus(status: number): ETranslations {
  if (status === 429) return ETranslations.global_request_limit
  return status >= 500
    ? ETranslations.update_server_not_responding_try_later
    : ETranslations.feedback_request_failed
}
