import { KelvraLocalError } from '@shared/errors'
import { checkIsDefined } from '@shared/helpers/checkIsDefined'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs, wait } from '@shared/helpers/timingHelpers'
import type { callServer } from '@shared/request/callServer'
import type {
  LightningConfig,
  LightningInvoiceRecord,
  LightningPaymentStatus,
  LightningSignTemplate,
} from '@shared/types/lightning'
import { isAuthError } from './isAuthError'

type Options = {
  callServer: typeof callServer
  isTestnet: boolean
  /** Missing where there is none yet. */
  account?: {
    id: string
    readToken: () => Promise<string | undefined>
    /** May ask for the password. */
    exchangeToken: () => Promise<unknown>
  }
}

type Proof = { hashPubKey: string; address: string; signature: string; randomSeed: number }

const defaultDescription = 'Kelvra Invoice'
const maxRetries = 3

class NoCredential extends KelvraLocalError {}

/** The Lightning service, which keeps the accounts' balances and pays for them. */
export class ClientLightning {
  private readonly options: Options
  private readonly network: { testnet: boolean }

  constructor(options: Options) {
    this.options = options
    this.network = { testnet: options.isTestnet }
  }

  readonly getConfig = memoize(
    (): Promise<LightningConfig> => this.options.callServer('fetchLightningConfig', this.network),
    { maxAge: getTimeDurationMs({ minute: 1 }) },
  )

  checkAccountExist(address: string): Promise<boolean> {
    return this.options.callServer('checkLightningAccount', { ...this.network, address })
  }

  fetchSignTemplate(address: string, type: LightningSignTemplate['type']): Promise<LightningSignTemplate> {
    return this.options.callServer('fetchLightningSignTemplate', { ...this.network, address, signType: type })
  }

  async createUser(proof: Proof): Promise<void> {
    await this.options.callServer('createLightningUser', { ...this.network, ...proof })
  }

  refreshAccessToken(proof: Proof & { timestamp: number }): Promise<{ accessToken: string }> {
    const { hashPubKey, address, signature } = proof
    if (!hashPubKey || !address || !signature) throw new KelvraLocalError('Invalid exchange token params')
    return this.options.callServer('exchangeLightningToken', { ...this.network, ...proof })
  }

  /** Whether the service would let the account in now. Asks the user for nothing. */
  async checkToken(): Promise<boolean> {
    const { callServer: call, account } = this.options
    const token = await account?.readToken()
    if (!token) return false
    try {
      await call('checkLightningToken', this.network, { accountId: account?.id, token })
      return true
    } catch (error) {
      if (isAuthError(error)) return false
      throw error
    }
  }

  createInvoice({
    amount,
    description,
  }: {
    amount: string
    description?: string
  }): Promise<LightningInvoiceRecord> {
    const request = { ...this.network, amount, description: description || defaultDescription }
    return this.withToken((options) => this.options.callServer('createLightningInvoice', request, options))
  }

  specialInvoice(paymentHash: string): Promise<LightningInvoiceRecord> {
    const request = { ...this.network, paymentHash }
    return this.withToken((options) => this.options.callServer('fetchLightningInvoice', request, options))
  }

  async preCheckBolt11(payment: { paymentRequest: string; amount: string }): Promise<void> {
    const request = { ...this.network, ...payment }
    await this.withToken((options) => this.options.callServer('checkLightningPayment', request, options))
  }

  /** Asked in the background, too: it never leads to a question for the password. */
  async checkBolt11({ nonce }: { nonce: number }): Promise<LightningPaymentStatus> {
    const { callServer: call, account } = this.options
    const options = { accountId: account?.id, token: await account?.readToken() }
    return call('fetchLightningPaymentStatus', { ...this.network, nonce }, options)
  }

  /** The account's token is made when it is first needed, and anew when the service doesn't take it any more. */
  async withToken<Result>(
    attempt: (options: { accountId: string; token: string }) => Promise<Result>,
  ): Promise<Result> {
    const { id: accountId, readToken, exchangeToken } = checkIsDefined(this.options.account)
    for (let retries = 0; ; retries += 1) {
      try {
        const token = await readToken()
        if (!token) throw new NoCredential('No credential')
        return await attempt({ accountId, token })
      } catch (error) {
        const isRefused = error instanceof NoCredential || isAuthError(error)
        if (!isRefused || retries === maxRetries) throw error
      }
      await exchangeToken()
      if (retries > 0) await wait(getTimeDurationMs({ seconds: 1 }))
    }
  }
}
