import { HDKey } from '@scure/bip32'
import { sha256 } from '@secret/index'
import { mnemonicToSeedAsync } from '@secret/phrasesAndKeys'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { FIRST_BTC_TAPROOT_ADDRESS_PATH } from '@shared/constants/derivationPaths'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

const { bytesToHex, utf8ToBytes } = bytesHelpers

/** Keeps the hash apart from any other that is made of a seed. */
const HASH_PURPOSE = utf8ToBytes('kelvra-wallet-hash::')

/**
 * By what a wallet is recognised on every phone: the hash lies in the clear and is synced, so it must not lead back to
 * the phrase. The fingerprint is the one that a hardware device with the same phrase reports. Both are stored: never
 * change how they are made.
 */
export async function hdWalletHashAndXfpBuilder({
  realMnemonic,
}: {
  /** In plain text, with single blanks between the words. */
  realMnemonic: string
}): Promise<{ hash: string; xfp: string }> {
  const seed = await mnemonicToSeedAsync({ mnemonic: realMnemonic })
  const hash = bytesToHex(await sha256(Uint8Array.of(...HASH_PURPOSE, ...seed)))
  const root = HDKey.fromMasterSeed(seed)
  seed.fill(0)
  const taprootAccount = root.derive(FIRST_BTC_TAPROOT_ADDRESS_PATH)
  const xfp = accountHelpers.buildFullXfp({
    xfp: root.fingerprint.toString(16).padStart(8, '0'),
    firstTaprootXpub: taprootAccount.publicExtendedKey,
  })
  for (const key of [root, taprootAccount]) key.wipePrivateData()
  return { hash, xfp }
}
