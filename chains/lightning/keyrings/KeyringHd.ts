import { buildUtxoAddressRelPath } from '@shared/accounts/derivationPaths'
import { buildLnToBtcPath } from '@shared/accounts/lightningIds'
import { KelvraInternalError, KelvraLocalError } from '@shared/errors'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import { IMPL_BTC, IMPL_TBTC } from '@shared/networks/chainImpls'
import type { LnurlDetails } from '@shared/types/lnurlDetails'
import { KeyringHdBase } from '../../base/keyrings/KeyringHdBase'
import type {
  PreparedAccount,
  PrepareHdAccountsParams,
  SignMessageParams,
  SignTransactionParams,
} from '../../base/types'
import { scope as btcScope } from '../../btc/core/scope'
import { scope } from '../core/scope'
import { ClientLightning } from '../client/ClientLightning'
import { checkIsTestnet } from '../checkIsTestnet'
import type { LightningSignedTx } from '../payments/LightningSignedTx'
import type { ApiMessage, LightningSigner } from './LightningSigner'
import { registerAccounts } from './registerAccounts'
import { signPayment } from './signPayment'

export class KeyringHd extends KeyringHdBase implements LightningSigner {
  private readonly isTestnet = checkIsTestnet(this)
  private readonly client = new ClientLightning({
    callServer: this.backgroundApi.callServer,
    isTestnet: this.isTestnet,
  })

  override readonly coreApi = scope.hd

  override async prepareAccounts(params: PrepareHdAccountsParams): Promise<PreparedAccount[]> {
    const { password } = params
    const { client } = this
    const accounts = await this.basePrepareAccountsHd(params)
    const sign = (message: Omit<ApiMessage, 'password'>) => this.signApiMessage({ ...message, password })
    return registerAccounts({ accounts, client, isTestnet: this.isTestnet, sign })
  }

  async signApiMessage({ msgPayload, password, address, path }: ApiMessage): Promise<string> {
    if (!password) throw new KelvraInternalError('Password is required')
    const hdCredential = checkIsDefined((await this.baseGetCredentialsInfo()).hd)
    return this.coreApi.signApiMessage({
      msgPayload,
      password,
      address,
      path,
      hdCredential,
      isTestnet: this.isTestnet,
    })
  }

  override async signTransaction(params: SignTransactionParams): Promise<LightningSignedTx> {
    const { client } = this
    const account = await this.vault.getAccount()
    return signPayment({ ...params, account, client, isTestnet: this.isTestnet, signer: this })
  }

  /** With the key of the Bitcoin account's first address. */
  override async signMessage({ messages, password }: SignMessageParams): Promise<string[]> {
    const [account, credentials, networkInfo] = await Promise.all([
      this.vault.getAccount(),
      this.baseGetCredentialsInfo(),
      this.getCoreApiNetworkInfo(),
    ])
    const signer = {
      networkInfo: { ...networkInfo, networkChainCode: this.isTestnet ? IMPL_TBTC : IMPL_BTC },
      credentials,
      password,
      relPaths: [buildUtxoAddressRelPath()],
      account: {
        ...account,
        address: account.addressDetail.normalizedAddress,
        path: buildLnToBtcPath({ path: account.path, isTestnet: this.isTestnet }),
      },
    }
    return Promise.all(
      messages.map(async (unsignedMsg) => {
        const signature = await btcScope.hd.signMessage({ ...signer, unsignedMsg })
        return JSON.stringify({ message: unsignedMsg.message, signature })
      }),
    )
  }

  async lnurlAuth({
    lnurlDetail,
    password,
  }: {
    lnurlDetail: LnurlDetails
    password: string
  }): Promise<string> {
    if (lnurlDetail.tag !== 'login') throw new KelvraLocalError('lnurl-auth: invalid tag')
    const credentials = await this.baseGetCredentialsInfo()
    return this.coreApi.lnurlAuth({ lnurlDetail, password, credentials })
  }
}
