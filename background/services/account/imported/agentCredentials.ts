/*
 * Prepares and reads the keys of HyperLiquid agents, each found by its user's address and the
 * agent's name. Both functions ask for the password. Preparing checks the key and returns it with
 * the password, leaving the storing to the caller, while reading goes to the database itself.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { decodeSensitiveTextAsync, ensureSensitiveTextEncoded } from '@secret/index'
import type { HyperLiquidAgentCredential } from '@secret/index'
import type { EHyperLiquidAgentName } from '@shared/enums/hyperLiquidAgentName'
import { EReasonForNeedPassword } from '@shared/enums/password'
import { KelvraLocalError } from '@shared/errors'
import { hexHelpers } from '@shared/helpers/hexHelpers'

type Agent = { userAddress: string; agentName: EHyperLiquidAgentName }

const reason = EReasonForNeedPassword.Default

/** What the database needs to store an agent's key. */
export async function prepareHyperLiquidAgentCredential({
  backgroundApi: { servicePassword },
  privateKey: encodedText,
  ...agent
}: Agent & {
  backgroundApi: BackgroundApi
  /** Encoded. */
  privateKey: string
  /** Milliseconds since 1970. */
  validUntil: number
}): Promise<{ credential: HyperLiquidAgentCredential; password: string }> {
  ensureSensitiveTextEncoded(encodedText)
  const privateKey = await decodeSensitiveTextAsync({ encodedText })
  // Loaded only when a key is prepared, like `ethers` below, so importing this module doesn't load
  // them.
  const { readPrivateKeyHex } = await import('@chains/base/account/readPrivateKeyHex')
  const key = readPrivateKeyHex({ text: privateKey, curve: 'secp256k1' })
  // An unreadable key fails before the user is asked for the password.
  if (!key) throw new KelvraLocalError('Invalid private key')
  const { computeAddress } = await import('ethers')
  // Follows from the key, so callers don't pass it. `computeAddress` returns mixed case, which is
  // lowered for one uniform spelling.
  const agentAddress = computeAddress(hexHelpers.addHexPrefix(key)).toLowerCase()
  const { password } = await servicePassword.promptPasswordVerify({ reason })
  // Keeps the key as it was given, not as it was read: a leading `0x` stays.
  return { credential: { ...agent, privateKey, agentAddress }, password }
}

/**
 * The prompt comes before the lookup, so the user is asked even if no such agent is stored.
 */
export async function getHyperLiquidAgentCredential({
  backgroundApi: { localDb, servicePassword },
  ...agent
}: Agent & { backgroundApi: BackgroundApi }): Promise<HyperLiquidAgentCredential | undefined> {
  const { password } = await servicePassword.promptPasswordVerify({ reason })
  return localDb.getHyperLiquidAgentCredential({ ...agent, password })
}
