/*
 * Turns the wallet's plain answers into the classes that the Aptos wallet standard expects, and
 * its errors into that standard's form. Requests go through call; connecting and signing are also
 * wrapped in askUser, which makes a refusal an ordinary answer. The last account and chain id are
 * remembered, and events are compared with them to decide whether the site hears of a change.
 */
import {
  AccountAddress,
  AccountAuthenticatorEd25519,
  Ed25519PublicKey,
  Ed25519Signature,
  Serializable,
  SigningScheme,
} from '@aptos-labs/ts-sdk'
import type { AnyRawTransaction, Network, Serializer } from '@aptos-labs/ts-sdk'
import type {
  AccountInfo,
  AptosSignAndSubmitTransactionInput,
  AptosSignAndSubmitTransactionOutput,
  AptosSignInInput,
  AptosSignInOutput,
  AptosSignMessageInput,
  AptosSignMessageOutput,
  NetworkInfo,
  UserResponse,
  UserResponseStatus,
} from '@aptos-labs/wallet-standard'
import type { AptosEvent, AptosSiteAccount, AptosSiteNetwork } from '@bridge/aptosMessages'
import { toPlainBridgeError } from '@bridge/bridgeErrors'
import { createEmitter } from '@bridge/createEmitter'
import type { Ask } from '../connectWallet'
import { writePayload } from './writePayload'

/** As it comes from the wallet. */
type SignedText<Output> = Omit<Output, 'signature' | 'account'> & { signature: string }

/** An account with a key of its own, as the wallet standard wants it. */
class SiteAccount extends Serializable implements AccountInfo {
  readonly address: AccountAddress
  readonly publicKey: Ed25519PublicKey

  constructor({ address, publicKey }: AptosSiteAccount) {
    super()
    this.address = AccountAddress.from(address)
    this.publicKey = new Ed25519PublicKey(publicKey)
  }

  /**
   * The order is part of the format: the scheme's number stands before the key, so that a reader
   * knows which kind of key follows.
   */
  serialize(output: Serializer): void {
    this.address.serialize(output)
    output.serializeU32AsUleb128(SigningScheme.Ed25519)
    this.publicKey.serialize(output)
    // Its name, of which the wallet knows none.
    output.serializeStr('')
  }
}

/**
 * Other codes get the status 'Internal error'.
 */
const statuses: Record<number, string> = { 4100: 'Unauthorized', 4200: 'Unsupported' }

/** As the wallet standard's library knows it, without its class. */
const toWalletError = (error: unknown): Error => {
  const { code, message } = toPlainBridgeError(error)
  const status = statuses[Number(code)] ?? 'Internal error'
  // The message is copied, and the error as it came stays reachable as the cause.
  const found = new Error(String(message), { cause: error })
  return Object.assign(found, {
    name: 'AptosWalletError',
    code: typeof code === 'number' ? code : -30_001,
    status,
  })
}

// The library with these names isn't there where the wallet is built.
const approved = 'Approved' as UserResponseStatus.APPROVED
const rejected = 'Rejected' as UserResponseStatus.REJECTED

const toNetworkInfo = ({ name, chainId }: AptosSiteNetwork): NetworkInfo => ({
  name: name as Network,
  chainId,
})

/** What the wallet standard of Aptos asks of a wallet, in the classes of the chain's library. */
export function createAptosMethods({
  ask,
  onEvent,
}: {
  ask: Ask
  onEvent: (listener: (event: AptosEvent) => void) => void
}) {
  const events = createEmitter<{ account: AccountInfo; network: NetworkInfo }>()
  let known: AptosSiteAccount | undefined
  let chainId: number | undefined

  // Both a read account and a changed one pass through here, so that the next event is compared
  // with the latest.
  const learnAccount = (next: AptosSiteAccount): AccountInfo => {
    known = next
    return new SiteAccount(next)
  }
  onEvent((event) => {
    if (event.method === 'wallet_events_accountChanged') {
      const { account } = event.params
      // Nothing is told until an account has been read, nor when the address stays the same. With
      // 0x1 known, an event for 0x2 is passed on, and a second one for 0x2 is not.
      const isNew = account && known && known.address !== account.address
      if (isNew) events.emit('account', learnAccount(account))
    } else {
      const { network } = event.params
      // The first chain id learnt is no change. After 1, an event with 2 is passed on; another
      // with 2 isn't.
      if (network && chainId !== undefined && chainId !== network.chainId) {
        events.emit('network', toNetworkInfo(network))
      }
      // Set after the comparison, which needs the former value. An event without a network empties
      // it, so the network that follows counts as the first again.
      chainId = network?.chainId
    }
  })

  const call = async <Answer>(method: string, ...params: unknown[]): Promise<Answer> => {
    try {
      return (await ask({ method, params })) as Answer
    } catch (error) {
      // Sites get errors in the standard's form from every request made through here.
      throw toWalletError(error)
    }
  }
  /** A refusal is an answer here, and no error. */
  const askUser = async <Answer>(work: () => Promise<Answer>): Promise<UserResponse<Answer>> => {
    try {
      // Awaited inside the try, or a rejected request would slip past the catch.
      return { status: approved, args: await work() }
    } catch (error) {
      // The error has usually been through toWalletError already, which keeps a numeric code, so
      // 4001 can still be told apart. Other errors are thrown on.
      if (toPlainBridgeError(error).code === 4001) return { status: rejected }
      throw error
    }
  }
  const readAccount = async (): Promise<AccountInfo> => {
    const account = await call<AptosSiteAccount | undefined>('account')
    // 4100 gives this error the status 'Unauthorized'.
    if (!account) throw toWalletError({ code: 4100, message: 'The site is not connected to an account' })
    return learnAccount(account)
  }

  return {
    account: readAccount,
    connect: (isSilent?: boolean) =>
      askUser(async () => {
        // A silent connection skips this request and just reads the account. For a site without
        // one it ends in the 4100 error, not in a refusal.
        if (!isSilent) await call('connect')
        return readAccount()
      }),
    disconnect: () => call<void>('disconnect'),
    network: async (): Promise<NetworkInfo> => {
      const network = await call<AptosSiteNetwork>('network')
      // Remembered so that a later event with another chain id counts as a change.
      chainId = network.chainId
      return toNetworkInfo(network)
    },
    onAccountChange: async (listener: (account: AccountInfo) => void) => events.on('account', listener),
    onNetworkChange: async (listener: (network: NetworkInfo) => void) => events.on('network', listener),
    signMessage: (input: AptosSignMessageInput) =>
      askUser(async (): Promise<AptosSignMessageOutput> => {
        // The signature comes as text and is taken out of the rest, to be put back as the
        // library's class.
        const { signature, ...signed } = await call<SignedText<AptosSignMessageOutput>>('signMessage', input)
        return { ...signed, signature: new Ed25519Signature(signature) }
      }),
    signIn: (input: AptosSignInInput) =>
      askUser(async (): Promise<AptosSignInOutput> => {
        // The account also comes as plain data and needs its class before the site gets it.
        const { signature, account, ...signed } = await call<
          SignedText<AptosSignInOutput> & { account: AptosSiteAccount }
        >('signIn', input)
        return { ...signed, account: new SiteAccount(account), signature: new Ed25519Signature(signature) }
      }),
    signTransaction: (transaction: AnyRawTransaction, asFeePayer?: boolean) =>
      askUser(async () => {
        // The transaction travels as its bytes in decimal, so that bytes 1, 0 and 255 become
        // '1,0,255'. Nothing is submitted here: the site gets an authenticator made of key and
        // signature.
        const { publicKey, signature } = await call<{ publicKey: string; signature: string }>(
          'signTransactionV2',
          { transaction: transaction.bcsToBytes().join(','), asFeePayer },
        )
        return new AccountAuthenticatorEd25519(
          new Ed25519PublicKey(publicKey),
          new Ed25519Signature(signature),
        )
      }),
    // The payload is written by writePayload, and whatever stands beside it goes along under its
    // own name, all in one JSON text.
    signAndSubmitTransaction: ({ payload, ...gas }: AptosSignAndSubmitTransactionInput) =>
      askUser(() =>
        call<AptosSignAndSubmitTransactionOutput>(
          'signAndSubmitTransactionV2',
          JSON.stringify({ payload: writePayload(payload), ...gas }),
        ),
      ),
  }
}
