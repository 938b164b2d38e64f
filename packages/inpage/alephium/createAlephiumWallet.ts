/*
 * Builds the wallet object for Alephium sites, whose methods become requests through ask.
 * Connecting stores the account, the node provider and the site's callback for a lost connection.
 * An event that names another account, or none, clears the account and runs that callback, after
 * which the site has to connect again. Signing doesn't look at the stored account; it leaves that
 * question to the other side of ask.
 */
import type {
  Account,
  ApiRequestArguments,
  InteractiveSignerProvider,
  NodeProvider,
  SignDeployContractTxResult,
  SignExecuteScriptTxResult,
  SignTransferTxResult,
} from '@alephium/web3'
import type { AlephiumEvent, AlephiumSiteAccount } from '@bridge/alephiumMessages'
import { web3Errors } from '@bridge/web3Errors'
import type { Ask } from '../connectWallet'
import { walletIcon } from '../walletIcon'

/** Without what only its own heirs may call. */
type Signer = Pick<InteractiveSignerProvider, keyof InteractiveSignerProvider>
export type AlephiumLibrary = { NodeProvider: typeof NodeProvider }
type EnableOptions = Parameters<Signer['enable']>[0]

/** Large numbers go as texts, and functions stay. */
const write = (parameters: unknown): unknown =>
  JSON.parse(
    JSON.stringify(parameters ?? null, (_, value) => (typeof value === 'bigint' ? `${value}` : value)),
  )

/**
 * The wallet as the chain's library wants it. The part of that library which asks the network is large: it is loaded
 * with the first connection.
 */
export function createAlephiumWallet({
  ask,
  onEvent,
  load,
}: {
  ask: Ask
  onEvent: (listener: (event: AlephiumEvent) => void) => void
  load: () => Promise<AlephiumLibrary>
}) {
  let account: AlephiumSiteAccount | undefined
  let nodeProvider: NodeProvider | undefined
  let onDisconnected: (() => unknown) | undefined

  // Parameters travel as one JSON-ready value, null when there are none. The answer's type is
  // taken on trust from the caller.
  const call = async <Answer>(method: string, parameters?: unknown): Promise<Answer> =>
    (await ask({ method, params: [write(parameters)] })) as Answer

  // JSON has no bigint, so the gas price is made one here: '100' becomes 100n. An answer without a
  // gas price makes BigInt throw.
  const send =
    <Signed extends { gasPrice: unknown }>(method: keyof Signer) =>
    async (parameters: unknown) => {
      const signed = await call<Signed>(method, parameters)
      return { ...signed, gasPrice: BigInt(String(signed.gasPrice)) }
    }

  onEvent(({ params }) => {
    // Before a connection, and for the same address, events change nothing. An event without an
    // account does get past this check and ends the connection.
    if (!account || params.account?.address === account.address) return
    // The site has to ask for the next one.
    account = undefined
    // The account is cleared first, so a callback that reads connectedAccount finds undefined.
    onDisconnected?.()
  })

  const connect = async (method: 'enable' | 'unsafeEnable', options?: EnableOptions): Promise<Account> => {
    const found = await call<AlephiumSiteAccount>(method, options)
    // Loaded after the wallet has agreed, so a refusal loads nothing. If loading fails, no account
    // is stored.
    const library = await load()
    // Made once and kept for later connections. Its requests to the node go through the wallet as
    // 'requestNode'.
    nodeProvider ??= library.NodeProvider.Remote((request: ApiRequestArguments) =>
      call('requestNode', request),
    )
    account = found
    // Replaced at each connection: options without a callback drop the earlier one.
    onDisconnected = options?.onDisconnected
    return found
  }
  const isPreauthorized = async (): Promise<boolean> => Boolean(await call('account'))

  return {
    // By these two, the chain's libraries find it.
    id: 'alephium',
    name: 'Alephium',
    icon: walletIcon,
    version: '1.0.0',
    // Getters, since plain properties would keep the values from creation, when nothing was
    // connected.
    get connectedAccount() {
      return account
    },
    get connectedNetworkId() {
      return account && 'mainnet'
    },
    get nodeProvider() {
      return nodeProvider
    },
    explorerProvider: undefined,
    enable: (options?: EnableOptions) => connect('enable', options),
    unsafeEnable: (options?: EnableOptions) => connect('unsafeEnable', options),
    isPreauthorized,
    // Asks for the account first, and answers undefined without a connection request when there is
    // none.
    enableIfConnected: async (options?: EnableOptions) =>
      (await isPreauthorized()) ? connect('enable', options) : undefined,
    disconnect: async () => {
      // Cleared before the request, so an account event that comes meanwhile doesn't run the
      // site's callback.
      account = undefined
      await call('disconnect')
    },
    getSelectedAccount: async (): Promise<Account> => {
      // Throws instead of connecting: the site has to call one of the enable methods first.
      if (!account) throw web3Errors.provider.unauthorized()
      return account
    },
    signAndSubmitTransferTx: send<SignTransferTxResult>('signAndSubmitTransferTx'),
    signAndSubmitDeployContractTx: send<SignDeployContractTxResult>('signAndSubmitDeployContractTx'),
    signAndSubmitExecuteScriptTx: send<Omit<SignExecuteScriptTxResult, 'simulationResult'>>(
      'signAndSubmitExecuteScriptTx',
    ),
    signAndSubmitUnsignedTx: send<SignTransferTxResult>('signAndSubmitUnsignedTx'),
    signAndSubmitChainedTx: (parameters: unknown) => call<never>('signAndSubmitChainedTx', parameters),
    signUnsignedTx: send<SignTransferTxResult>('signUnsignedTx'),
    signMessage: (parameters: unknown) => call<{ signature: string }>('signMessage', parameters),
  }
}
