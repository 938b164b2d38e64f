import { HYPERLIQUID_AGENT_CREDENTIAL_PREFIX } from '@shared/constants/perps'
import { SEPERATOR } from '@shared/constants/idSeparator'

// Stored ids: never change their form.

const tonMnemonicEnding = `${SEPERATOR}ton_mnemonic`

/** Of the phrase that an imported TON account was made from; its private key has the account's id. */
export const buildTonMnemonicCredentialId = ({ accountId }: { accountId: string }): string =>
  accountId + tonMnemonicEnding

export const isTonMnemonicCredentialId = (credentialId: string): boolean =>
  credentialId.endsWith(tonMnemonicEnding)

export const getAccountIdFromTonMnemonicCredentialId = ({ credentialId }: { credentialId: string }): string =>
  isTonMnemonicCredentialId(credentialId) ? credentialId.slice(0, -tonMnemonicEnding.length) : credentialId

export const buildHyperLiquidAgentCredentialId = ({
  userAddress,
  agentName,
}: {
  userAddress: string
  agentName: string
}): string => [HYPERLIQUID_AGENT_CREDENTIAL_PREFIX, userAddress.toLowerCase(), agentName].join(SEPERATOR)
