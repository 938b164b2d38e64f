import { ETranslations } from '@shared/locale/ETranslations'
import { createRefusalReader } from '../../base/nodes/createRefusalReader'
import { readNodeWords } from '../../base/nodes/readNodeWords'

/** Older nodes write the words in one, as all are read here. */
export const readNodeRefusal = createRefusalReader(
  [
    ['known', /already(exists|in(transaction)?pool)/],
    // Whether its time is over is for the blocks to say, and one machine may be ahead of them.
    ['later', /expired|outofmemory|memorypool|toomanyrequests|ratelimit/],
    ['never', /insufficientnetworkfee/, ETranslations.msg__broadcast_tx_Insufficient_fee],
    ['never', /insufficientfunds/, ETranslations.send_refused_balance],
    ['never', /invalid|policy.*fail|unabletoverify|oversize/],
  ],
  (error) => readNodeWords(error)?.replace(/[ -]/g, ''),
)
