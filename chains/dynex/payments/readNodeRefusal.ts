import { ETranslations } from '@shared/locale/ETranslations'
import { createRefusalReader } from '../../base/nodes/createRefusalReader'
import { readNodeWords } from '../../base/nodes/readNodeWords'

/** A node of the user's own gives no reason, and is quoted in an error of ours. */
export const readNodeRefusal = createRefusalReader(
  [
    ['usedUp', /double.?spen|already spent|key ?image/, ETranslations.send_refused_coins_taken],
    ['never', /failed to send transaction|invalid|reject/],
  ],
  (error) => readNodeWords(error) ?? (error instanceof Error ? error.message.toLowerCase() : undefined),
)
