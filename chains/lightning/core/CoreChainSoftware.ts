import type { EncryptedCredential } from '@secret/index'
import { EMessageTypesBtc } from '@shared/enums/messageTypes'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import { stableStringify } from '@shared/helpers/stableStringify'
import { IMPL_BTC, IMPL_TBTC } from '@shared/networks/chainImpls'
import type { LnurlDetails } from '@shared/types/lnurlDetails'
import { CoreChainApiBase } from '../../base/core/CoreChainApiBase'
import type {
  CoreApiAddress,
  CoreApiCredentials,
  CoreApiGetAddressesFromHdParams,
} from '../../base/core/types'
import { findSigners } from '../../btc/core/findSigners'
import { signBtcMessage } from '../../btc/messages/signBtcMessage'
import { getBtcForkNetwork } from '../../btc/sdk/btcForkNetworks'
import { generateNativeSegwitAccounts } from './generateNativeSegwitAccounts'
import { getLinkingKey } from './getLinkingKey'
import { HashKeySigner } from './HashKeySigner'
import type { LightningCoreChainApi } from './types'

/** Lightning accounts have the keys of Bitcoin accounts, and prove themselves with them. */
export class CoreChainSoftware extends CoreChainApiBase implements LightningCoreChainApi {
  override async getAddressesFromHd({
    networkInfo: { curve, isTestnet },
    indexes,
    hdCredential,
    password,
  }: CoreApiGetAddressesFromHdParams): Promise<{ addresses: CoreApiAddress[] }> {
    const query = { curve, indexes, hdCredential, password, isTestnet }
    return { addresses: await generateNativeSegwitAccounts(query) }
  }

  async signApiMessage({
    msgPayload,
    password,
    address,
    path,
    hdCredential,
    isTestnet,
  }: {
    msgPayload: Record<string, unknown>
    password: string
    address: string
    path: string
    hdCredential: EncryptedCredential
    isTestnet: boolean
  }): Promise<string> {
    const network = getBtcForkNetwork(isTestnet ? IMPL_TBTC : IMPL_BTC)
    const getSigner = await findSigners({
      network,
      addresses: [address],
      password,
      credentials: { hd: hdCredential },
      account: { path, address },
    })
    const signature = signBtcMessage({
      network,
      address,
      signer: getSigner(address),
      type: EMessageTypesBtc.ECDSA,
      message: stableStringify(msgPayload),
    })
    return bytesHelpers.bytesToHex(signature)
  }

  async lnurlAuth({
    lnurlDetail: { url, k1 = '' },
    password,
    credentials,
  }: {
    lnurlDetail: LnurlDetails
    password: string
    credentials: CoreApiCredentials
  }): Promise<string> {
    const callback = new URL(url)
    // By LUD-04, 32 bytes: a service must not get anything else signed.
    if (!/^[\da-f]{64}$/i.test(k1)) throw new KelvraLocalError('lnurl-auth: invalid challenge')
    const hdCredential = checkIsDefined(credentials.hd)
    const signer = new HashKeySigner(
      await getLinkingKey({ domain: callback.hostname, hdCredential, password }),
    )
    callback.searchParams.set('sig', signer.sign(bytesHelpers.hexToBytes(k1)).toHex('der'))
    callback.searchParams.set('key', signer.pkHex)
    return callback.toString()
  }
}
