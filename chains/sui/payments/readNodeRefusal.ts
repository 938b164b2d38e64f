import { ETranslations } from '@shared/locale/ETranslations'
import { createRefusalReader } from '../../base/nodes/createRefusalReader'

export const readNodeRefusal = createRefusalReader([
  ['usedUp', /not available for consumption|objectversionunavailableforconsumption/],
  // Two payments over one coin have reached the network at once. Which of them gets in shows elsewhere.
  ['later', /locked by|locked objects|reserved for another transaction|equivocat/],
  // That node lags or is at its limit. Whether the payment has run out shows elsewhere.
  ['later', /expired|overload|too many|congest|timed? ?out|could not find the referenced object/],
  [
    'never',
    /insufficient gas|gasbalancetoolow|gasbudgettoolow|gas budget: \d+ is lower|under reference gas price/,
    ETranslations.msg__broadcast_tx_Insufficient_fee,
  ],
  ['never', /balance of gas object .* is lower|insufficientcoinbalance/, ETranslations.send_refused_balance],
  ['never', /invalid (user )?signature|signature is not valid|invalid params|deserializ/],
])
