/*
 * Builds unsigned transactions as an Alephium node does and takes them back signed, all from one
 * list of coins. A wallet's call goes through answers to build, which picks coins of the own
 * account and encodes the transaction; accept then checks the signature, removes the inputs from
 * coins and adds the outputs. Building reserves nothing, so two transactions built in a row may
 * use the same coins, and the second one sent is refused. Calling reset brings the starting state
 * back.
 */
import {
  addressFromContractId,
  addressFromPublicKey,
  addressFromTokenId,
  codec,
  groupOfAddress,
  isValidAddress,
  MINIMAL_CONTRACT_DEPOSIT,
  publicKeyFromPrivateKey,
  verifySignature,
} from '@alephium/web3'
import type { node } from '@alephium/web3'
import { base58 } from '@scure/base'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { parseAmount } from '@shared/numbers/parseAmount'
import { writeAmount } from '@shared/numbers/writeAmount'
import { createScriptedChain } from './createScriptedChain'

type Unsigned = node.UnsignedTx
type Output = Omit<node.FixedAssetOutput, 'hint' | 'key'>
type Script = Parameters<typeof codec.script.scriptCodec.encode>[0]
type Instr = Script['methods'][number]['instrs'][number]
/**
 * The amount is in the smallest units, 18 decimals below one ALPH. Coins paid to others stay in
 * the list under their owner's address.
 */
type Coin = { ref: node.OutputRef; amount: string; tokens: node.Token[]; owner: string }

const toHex = (bytes: Uint8Array) => Buffer.from(bytes).toString('hex')
const { unsignedTxCodec, UnsignedTxCodec } = codec
const readTx = (hex: string) => unsignedTxCodec.decodeApiUnsignedTx(Buffer.from(hex, 'hex'))
const toUnits = (amount: string) => parseAmount({ amount, decimals: 18 })

const refuse = (words: string): never => {
  throw new Error(words)
}

const tokenId = 'ab'.repeat(31) + '00'
/**
 * Wallets name the token by its address, while coins and outputs carry the id in hex.
 */
export const alphToken = { address: addressFromTokenId(tokenId), symbol: 'AYIN', decimals: 2, id: tokenId }

/** The network's node as it builds and takes transactions, and an account in the network's first group. */
export function createAlephiumChain() {
  const payments: { txId: string; tx: Unsigned }[] = []
  /** What the node makes of a transaction before it gives it back. */
  const server = { trick: (tx: Unsigned): Unsigned => tx }
  const coins: Coin[] = []

  const own = { key: '', publicKey: '', address: '' }
  // Tries keys of 32 equal bytes, 1, then 2 and so on, until the address falls into group 0. The
  // account is therefore the same on every run.
  for (let seed = 1; own.address === '' || groupOfAddress(own.address) !== 0; seed += 1) {
    own.key = toHex(new Uint8Array(32).fill(seed))
    own.publicKey = publicKeyFromPrivateKey(own.key)
    own.address = addressFromPublicKey(own.publicKey)
  }
  // The random key tells coins of equal amount apart, since accept finds them by it.
  const mint = (amount: string, tokens: node.Token[] = []) => {
    const ref = { hint: 1, key: toHex(crypto.getRandomValues(new Uint8Array(32))) }
    coins.push({ ref, amount: toUnits(amount).toString(), tokens, owner: own.address })
  }
  /** Ten coins, one of them with a token. */
  const reset = () => {
    // Emptied in place, because callers hold these same arrays.
    payments.length = 0
    coins.length = 0
    server.trick = (tx) => tx
    for (let count = 0; count < 9; count += 1) mint('10')
    mint('10', [{ id: tokenId, amount: '500' }])
  }
  reset()

  const sum = (items: { amount: string }[]) => items.reduce((total, { amount }) => total + BigInt(amount), 0n)
  // Adds up amounts whatever their id, which works because one token is all that is minted here.
  const countToken = (items: { tokens: node.Token[] }[]) => sum(items.flatMap(({ tokens }) => tokens))

  /** The fewest coins that do, those with tokens last. */
  function build({
    destinations,
    gasAmount = 20_000,
    gasPrice = '100000000000',
    script,
  }: node.BuildTransferTx & { script?: string }) {
    // By default 20,000 × 100,000,000,000 units, which is 0.002 ALPH.
    const gas = BigInt(gasAmount) * BigInt(gasPrice)
    const outputs: Output[] = destinations.map((item) => ({
      address: item.address,
      attoAlphAmount: item.attoAlphAmount ?? '0',
      tokens: item.tokens ?? [],
      lockTime: item.lockTime ?? 0,
      message: '',
    }))
    // Gas is paid from the same coins, so it belongs to what the inputs have to cover.
    const wanted = sum(outputs.map(({ attoAlphAmount: amount }) => ({ amount }))) + gas
    const wantedTokens = countToken(outputs)
    // Coins with tokens come first only if tokens are to be sent. Otherwise they come last, so
    // that a plain payment doesn't drag tokens into its change.
    const free = coins
      .filter(({ owner }) => owner === own.address)
      .toSorted((a, b) =>
        wantedTokens > 0n ? b.tokens.length - a.tokens.length : a.tokens.length - b.tokens.length,
      )
    const chosen: Coin[] = []
    // Adds coins until both ALPH and tokens suffice. For 15 ALPH, 15.002 are wanted: two coins of
    // 10 are taken, and 4.998 come back as change.
    for (const coin of free) if (sum(chosen) < wanted || countToken(chosen) < wantedTokens) chosen.push(coin)
    const change = sum(chosen) - wanted
    const tokens = countToken(chosen) - wantedTokens
    if (change < 0n) refuse('[API Error] - Execution error when estimating gas: Not enough balance')
    // An output needs some ALPH to carry tokens, so leftover tokens can't go back with less change
    // than this.
    const least = toUnits('0.001')
    if (tokens > 0n && change < least) {
      refuse('[API Error] - Execution error when estimating gas: Not enough ALPH for token change output')
    }
    if (change > 0n || tokens > 0n) {
      outputs.push({
        address: own.address,
        attoAlphAmount: change.toString(),
        tokens: tokens > 0n ? [{ id: tokenId, amount: tokens.toString() }] : [],
        lockTime: 0,
        message: '',
      })
    }
    // The first input shows the public key, and the others say that they unlock as the one before
    // does. This holds because all chosen coins have the same owner.
    const unlock = (index: number) => (index === 0 ? `00${own.publicKey}` : '03')
    const tx: Unsigned = {
      txId: '',
      version: 0,
      networkId: 0,
      scriptOpt: script,
      gasAmount,
      gasPrice,
      inputs: chosen.map(({ ref }, index) => ({ outputRef: ref, unlockScript: unlock(index) })),
      fixedOutputs: outputs.map((output) => ({ ...output, hint: 0, key: '' })),
    }
    // The trick is applied before encoding, so the bytes and the id both belong to the changed
    // transaction. The id is read back from the bytes, as it was left blank above.
    const unsignedTx = toHex(unsignedTxCodec.encode(UnsignedTxCodec.fromApiUnsignedTx(server.trick(tx))))
    return { unsignedTx, txId: readTx(unsignedTx).txId, gasAmount, gasPrice, fromGroup: 0, toGroup: 0 }
  }

  /** Hands the deposit over, and makes a contract without fields. */
  function writeDeployScript(bytecode: string): string {
    // The first byte of a decoded address tells its kind and isn't part of the hash that the
    // script needs.
    const owner = { kind: 'P2PKH' as const, value: base58.decode(own.address).slice(1) }
    const [code, none] = [Buffer.from(bytecode, 'hex'), new Uint8Array()]
    const push = (value: Uint8Array): Instr => ({ name: 'BytesConst', code: 0x14, value })
    // The instructions work on a stack, so their order counts: owner and deposit are pushed for
    // ApproveAlph, then the code and two empty field lists for CreateContract.
    const script: Script = {
      methods: [
        {
          isPublic: true,
          usePreapprovedAssets: true,
          useContractAssets: false,
          usePayToContractOnly: false,
          argsLength: 0,
          localsLength: 0,
          returnLength: 0,
          instrs: [
            { name: 'AddressConst', code: 0x15, value: owner },
            { name: 'U256Const', code: 0x13, value: MINIMAL_CONTRACT_DEPOSIT },
            { name: 'ApproveAlph', code: 0xa2 },
            ...[code, none, none].map(push),
            { name: 'CreateContract', code: 0xad },
          ],
        },
      ],
    }
    return toHex(codec.script.scriptCodec.encode(script))
  }

  function accept(rawTx: string): string {
    const { unsignedTx, signature } = JSON.parse(rawTx)
    const tx = readTx(unsignedTx)
    // What is signed is the id, computed anew from the bytes, so any change to the transaction
    // makes the signature fail.
    if (!verifySignature(tx.txId, own.publicKey, signature))
      refuse('Failed in validating tx: InvalidSignature')
    for (const { outputRef } of tx.inputs) {
      const at = coins.findIndex(({ ref }) => ref.key === outputRef.key)
      if (at < 0) refuse('Failed in validating tx: NonExistInput')
      // Taking the coin out at once makes a second use of it fail, even within the same
      // transaction.
      coins.splice(at, 1)
    }
    // Hint and key come from the decoded transaction. They are what a later build names as its
    // input.
    for (const { hint, key, attoAlphAmount, tokens, address } of tx.fixedOutputs) {
      coins.push({ ref: { hint, key }, amount: attoAlphAmount, tokens, owner: address })
    }
    payments.push({ txId: tx.txId, tx })
    return tx.txId
  }

  // The handlers take different arguments; typing them as never lets them share one table, and the
  // call below casts to fit.
  const answers: Record<string, (argument: never) => unknown> = {
    postTransactionsBuild: build,
    // Without destinations, only the gas has to be covered, and all the rest comes back as change.
    postContractsUnsignedTxExecuteScript: ({ bytecode, ...rest }: node.BuildExecuteScriptTx) =>
      build({ ...rest, destinations: [], script: bytecode }),
    postContractsUnsignedTxDeployContract: ({ bytecode, ...rest }: node.BuildDeployContractTx) => {
      const built = build({ ...rest, destinations: [], script: writeDeployScript(bytecode) })
      // The transaction's id serves as the contract's id.
      return { ...built, contractAddress: addressFromContractId(built.txId) }
    },
    getInfosChainParams: () => ({ networkId: 0 }),
    // There is no pending state: what has been accepted is confirmed at once.
    getTransactionsStatus: ({ txId }: { txId: string }) => ({
      type: payments.some((payment) => payment.txId === txId) ? 'Confirmed' : 'TxNotFound',
    }),
    getAddressesAddressUtxos: (address: string) => ({
      utxos: coins.filter(({ owner }) => owner === address),
    }),
  }
  // Gives the coins themselves; the callers below add up ALPH or tokens.
  const readBalance = (address: string) => coins.filter(({ owner }) => owner === address)

  const chain = createScriptedChain({
    networkId: presetNetworksMap.alph.id,
    readAddress: (text) => (isValidAddress(text) ? text : undefined),
    tokens: [alphToken],
    readBalance: ({ address, contract }) =>
      contract === alphToken.address
        ? writeAmount({ units: countToken(readBalance(address)), decimals: alphToken.decimals })
        : writeAmount({ units: sum(readBalance(address)), decimals: 18 }),
    // The lower price is the one that build takes by default: 0.0000001 ALPH are 100,000,000,000
    // units.
    estimateFee: () => ({
      gas: ['0.0000001', '0.0000002'].map((gasPrice) => ({ gasPrice, gasLimit: '20000' })),
    }),
    accept,
    callNode: ({ method, params }) => {
      // Handlers get the first parameter alone. A method without one is refused by its name.
      const [argument] = Array.isArray(params) ? params : []
      return answers[method]?.(argument as never) ?? refuse(method)
    },
  })
  const readId = (unsignedTx: string) => readTx(unsignedTx).txId
  return { ...chain, readId, payments, server, own, reset, coins, build, accept }
}
