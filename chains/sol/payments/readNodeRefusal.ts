import { ETranslations } from '@shared/locale/ETranslations'
import { createRefusalReader } from '../../base/nodes/createRefusalReader'

export const readNodeRefusal = createRefusalReader([
  ['known', /already (been )?processed/],
  // Some node hasn't seen that block yet. Whether the payment has run out shows elsewhere.
  ['later', /blockhash ?not ?found/],
  ['later', /node is (behind|unhealthy)|max block cost|rate.?limit|too many requests/],
  ['never', /insufficient funds for rent/, ETranslations.send_refused_rent],
  // 1 is the number by which programs say that too little is there.
  [
    'never',
    /no record of a prior credit|insufficient (funds|lamports)|custom program error: 0x1\b/,
    ETranslations.send_refused_balance,
  ],
  // The node has only tried it out, and doesn't pass it on.
  ['never', /transaction simulation failed|signature verification failure|failed to sanitize|too large/],
])
