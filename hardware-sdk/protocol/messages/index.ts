import { accountChainsMessages } from './accountChains'
import { bitcoinMessages } from './bitcoin'
import { cardanoMessages } from './cardano'
import { confluxMessages } from './conflux'
import { ethereumMessages } from './ethereum'
import { keyMessages } from './keys'
import { managementMessages } from './management'
import { moreChainsMessages } from './moreChains'
import { sessionMessages } from './session'

/**
 * The devices' protocol, which SDK and simulated device share. A field is its number and its kind; `$` is the
 * number of a message that travels by itself. A real device answers only by its maker's numbers.
 */
export const messages = {
  ...sessionMessages,
  ...keyMessages,
  ...bitcoinMessages,
  ...ethereumMessages,
  ...confluxMessages,
  ...accountChainsMessages,
  ...cardanoMessages,
  ...moreChainsMessages,
  ...managementMessages,
}
