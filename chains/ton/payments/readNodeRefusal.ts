import { createRefusalReader } from '../../base/nodes/createRefusalReader'

/** By the numbers with which the wallet's contract refuses. */
export const readNodeRefusal = createRefusalReader([
  ['known', /duplicate message/],
  // Another payment comes first, or had the same number.
  ['usedUp', /exit ?code[=: ]+33\b/],
  // Another wallet's, or wrongly signed.
  ['never', /exit ?code[=: ]+3[45]\b/],
  // By that node's clock it has run out. Whether it has shows elsewhere. The others may have missed the first coins.
  ['later', /exit ?code[=: ]+36\b|not accepted|failed to unpack account state|rate.?limit|too many requests/],
])
