import { HYPERLIQUID_AGENT_CREDENTIAL_PREFIX } from '@shared/constants/perps'
import * as accountDisplay from './accountDisplay'
import * as accountIds from './accountIds'
import * as accountKeys from './accountKeys'
import * as accountNetworks from './accountNetworks'
import * as credentialIds from './credentialIds'
import * as derivationPaths from './derivationPaths'
import * as indexedAccountIds from './indexedAccountIds'
import * as lightningIds from './lightningIds'
import * as walletFingerprints from './walletFingerprints'
import * as walletIds from './walletIds'
import * as walletKinds from './walletKinds'

/** Builds and reads the ids of wallets and accounts. All that is known from an id alone is answered here. */
export const accountHelpers = {
  ...accountDisplay,
  ...accountIds,
  ...accountKeys,
  ...accountNetworks,
  ...credentialIds,
  ...derivationPaths,
  ...indexedAccountIds,
  ...lightningIds,
  ...walletFingerprints,
  ...walletIds,
  ...walletKinds,
  HYPERLIQUID_AGENT_CREDENTIAL_PREFIX,
}
