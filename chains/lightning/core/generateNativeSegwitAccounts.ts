import { batchGetPublicKeys } from '@secret/phrasesAndKeys'
import type { EncryptedCredential } from '@secret/index'
import type { CurveName } from '@secret/phrasesAndKeys'
import { buildUtxoAddressRelPath } from '@shared/accounts/derivationPaths'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { KelvraInternalError } from '@shared/errors'
import { IMPL_BTC, IMPL_TBTC } from '@shared/networks/chainImpls'
import { COINTYPE_BTC, COINTYPE_TBTC } from '@shared/networks/coinTypes'
import type { CoreApiAddress } from '../../base/core/types'
import { getBtcForkNetwork } from '../../btc/sdk/btcForkNetworks'
import { encodeExtendedKey, getBtcForkVersionBytesByAddressEncoding } from '../../btc/sdk/extendedKeys'
import { getAddressFromXpub } from '../../btc/sdk/getAddressFromXpub'

const addressEncoding = EAddressEncodings.P2WPKH

/** The Bitcoin accounts behind Lightning accounts, by the same indexes. The public key is the account's extended one. */
export async function generateNativeSegwitAccounts({
  curve,
  indexes,
  hdCredential,
  password,
  isTestnet,
}: {
  curve: CurveName
  indexes: number[]
  hdCredential: EncryptedCredential
  password: string
  isTestnet: boolean
}): Promise<CoreApiAddress[]> {
  const nodes = await batchGetPublicKeys({
    curveName: curve,
    hdCredential,
    password,
    prefix: `m/84'/${isTestnet ? COINTYPE_TBTC : COINTYPE_BTC}'`,
    relPaths: indexes.map((index) => `${index}'`),
  })
  if (nodes.length !== indexes.length) throw new KelvraInternalError('Unable to get publick key.')

  const network = getBtcForkNetwork(isTestnet ? IMPL_TBTC : IMPL_BTC)
  const versions = getBtcForkVersionBytesByAddressEncoding({ addressEncoding, btcForkNetwork: network })
  const relPath = buildUtxoAddressRelPath()
  return nodes.map(({ path, parentFingerPrint, extendedKey: node }) => {
    const xpub = encodeExtendedKey({ version: versions.public, path, parentFingerPrint, node })
    const { addresses } = getAddressFromXpub({ network, xpub, relativePaths: [relPath], addressEncoding })
    return { address: addresses[relPath] ?? '', publicKey: xpub, path, relPath }
  })
}
