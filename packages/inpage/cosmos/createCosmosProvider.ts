/*
 * Gives sites a Cosmos provider, along with signers in the shape that CosmJS takes. Calls go
 * through `call` to the wallet, with bytes sent as hex and turned back into bytes in the answers.
 * `getKey` also remembers the public key it gave out, and the event listener compares later
 * accounts with it to decide whether the site must be told.
 */
import type { AccountData, OfflineAminoSigner, StdSignature, StdSignDoc } from '@cosmjs/amino'
import type { OfflineDirectSigner } from '@cosmjs/proto-signing'
import type { CosmosDirectDocument, CosmosEvent, CosmosSiteKey } from '@bridge/cosmosMessages'
import { web3Errors } from '@bridge/web3Errors'
import { bytesToHex, hexToBytes } from '../bytes'
import type { Ask } from '../connectWallet'

type AminoSignature = Awaited<ReturnType<OfflineAminoSigner['signAmino']>>
type DirectSignature = Awaited<ReturnType<OfflineDirectSigner['signDirect']>>
type DirectDocument = Parameters<OfflineDirectSigner['signDirect']>[1]

/** Libraries write bytes that are text into what the user reads. */
const readText = (data: string | Uint8Array): string => {
  // With `fatal`, bytes that aren't UTF-8 throw instead of turning into replacement characters,
  // and `ignoreBOM` keeps a leading byte order mark. So the text stands for exactly the bytes
  // given.
  if (typeof data === 'string') return data
  try {
    return new TextDecoder('utf-8', { fatal: true, ignoreBOM: true }).decode(data)
  } catch {
    throw web3Errors.rpc.invalidParams('The message has to be text')
  }
}

/** The wallet as sites with Cosmos chains use it, and the signers that their libraries take. */
export function createCosmosProvider({
  ask,
  onEvent,
}: {
  ask: Ask
  onEvent: (listener: (event: CosmosEvent) => void) => void
}) {
  /** Nothing until the site has asked for it. */
  let ownKey: string | undefined

  // The wallet gets one parameter in a list, even where the method takes none. `Answer` is the
  // caller's word for the type; nothing checks it at run time.
  const call = async <Answer>(method: string, parameter?: unknown): Promise<Answer> =>
    (await ask({ method, params: [parameter] })) as Answer

  onEvent((event) => {
    if (event.method !== 'wallet_events_accountChanged' || !ownKey) return
    if (event.params?.pubKey === ownKey) return
    // Stored before the event goes out, so the same account told twice fires once. If the account
    // has no key, this becomes undefined, and later changes stay silent until the site calls
    // `getKey` again.
    ownKey = event.params?.pubKey
    // By this name, sites learn to ask for the keys anew.
    window.dispatchEvent(new Event('kelvra_keystorechange'))
  })

  const getKey = async (chainId: string) => {
    const key = await call<CosmosSiteKey>('getKey', chainId)
    // Kept as hex, the form in which events bring it, so the two can be compared directly.
    // `getAccounts` passes through here as well and so also starts the watch.
    ownKey = key.pubKey
    return { ...key, pubKey: hexToBytes(key.pubKey), address: hexToBytes(key.address) }
  }

  // The chain isn't sent separately, because the sign document names it itself.
  const signAmino = (_chainId: string, signer: string, signDoc: StdSignDoc) =>
    call<AminoSignature>('signAmino', { signer, signDoc })

  const signDirect = async (
    _chainId: string,
    signer: string,
    { bodyBytes, authInfoBytes, chainId, accountNumber }: DirectDocument,
  ): Promise<DirectSignature> => {
    // The account number may be a bigint; as text it keeps all its digits on the way to the wallet
    // and back.
    const signDoc: CosmosDirectDocument = {
      bodyBytes: bytesToHex(bodyBytes),
      authInfoBytes: bytesToHex(authInfoBytes),
      chainId,
      accountNumber: String(accountNumber),
    }
    const { signed, signature } = await call<{ signed: CosmosDirectDocument; signature: StdSignature }>(
      'signDirect',
      { signer, signDoc },
    )
    // Built from the wallet's answer and not from what the site sent: the signature belongs to the
    // document that the wallet signed, and the site has to broadcast that one.
    return {
      signed: {
        bodyBytes: hexToBytes(signed.bodyBytes),
        authInfoBytes: hexToBytes(signed.authInfoBytes),
        chainId: signed.chainId,
        accountNumber: BigInt(signed.accountNumber),
      },
      signature,
    }
  }

  const getAccounts = async (chainId: string): Promise<AccountData[]> => {
    const { bech32Address: address, algo, pubKey: pubkey } = await getKey(chainId)
    return [{ address, algo, pubkey }]
  }
  // CosmJS picks direct signing when a signer has `signDirect`. Leaving it out is what makes the
  // library use amino.
  const getOfflineSignerOnlyAmino = (chainId: string): OfflineAminoSigner => ({
    getAccounts: () => getAccounts(chainId),
    signAmino: (signer, signDoc) => signAmino(chainId, signer, signDoc),
  })
  const getOfflineSigner = (chainId: string): OfflineAminoSigner & OfflineDirectSigner => ({
    ...getOfflineSignerOnlyAmino(chainId),
    signDirect: (signer, signDoc) => signDirect(chainId, signer, signDoc),
  })

  return {
    enable: async (chainIds: string | string[]): Promise<void> => {
      // An answer of false becomes a rejection, since sites take a resolved `enable` as consent.
      if (!(await call<boolean>('enable', chainIds))) throw web3Errors.provider.userRejectedRequest()
    },
    disable: () => call<void>('disconnect'),
    getKey,
    signAmino,
    signDirect,
    sendTx: async (chainId: string, tx: Uint8Array): Promise<Uint8Array> =>
      hexToBytes(await call<string>('sendTx', { chainId, tx: bytesToHex(tx) })),
    signArbitrary: (chainId: string, signer: string, data: string | Uint8Array) =>
      call<StdSignature>('signArbitrary', { chainId, signer, data: readText(data) }),
    verifyArbitrary: (chainId: string, signer: string, data: string | Uint8Array, signature: StdSignature) =>
      call<boolean>('verifyArbitrary', { chainId, signer, data: readText(data), signature }),
    getChainInfosWithoutEndpoints: () => call<object[]>('getChainInfosWithoutEndpoints'),
    getChainInfoWithoutEndpoints: (chainId: string) => call<object>('getChainInfoWithoutEndpoints', chainId),
    getOfflineSigner,
    getOfflineSignerOnlyAmino,
    // Always the signer with both ways of signing; only the promise around it differs from
    // `getOfflineSigner`.
    getOfflineSignerAuto: async (chainId: string) => getOfflineSigner(chainId),
  }
}
