/*
 * Keeps a Filecoin ledger in memory for tests, with the list of accepted messages as its only
 * state. Nonces and balances are worked out from that list at each question, so they can't drift
 * apart from it. A signed message comes in through accept, and the node's answers then find it by
 * its id.
 */
import {
  getCid,
  transactionParse,
  transactionSerialize,
  verifySignature,
} from '@zondax/filecoin-signing-tools'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { writeAmount } from '@shared/numbers/writeAmount'
import { createScriptedChain } from '../createScriptedChain'

type Signed = Parameters<typeof getCid>[0]
type Message = Signed['Message']

const firstCoins = 100n * 10n ** 18n
const gasLimit = 1_000_000

/**
 * Returning never lets it stand to the right of ?? without widening the type.
 */
const refuse = (words: string): never => {
  throw new Error(words)
}

/** The network's rules for messages, as far as wallets meet them. Another implementation reads what is signed. */
export function createFilChain() {
  const payments: { txid: string; message: Message }[] = []
  const sentBy = (address: string) => payments.filter(({ message }) => message.From === address)
  // Charges the most a message may cost: a value of 5 with a fee cap of 2 and a limit of 1,000,000
  // takes 2,000,005 units.
  const costOf = ({ Value, GasFeeCap, GasLimit }: Message) =>
    BigInt(Value) + BigInt(GasFeeCap) * BigInt(GasLimit)
  // Every address starts with firstCoins, and only sending changes that; recipients are not
  // credited.
  const readBalance = (address: string) =>
    sentBy(address).reduce((left, { message }) => left - costOf(message), firstCoins)

  function accept(text: string): string {
    const signed: Signed = JSON.parse(text)
    const { Message: message, Signature } = signed
    const bytes = transactionSerialize(message)
    if (!verifySignature(Signature.Data, bytes)) refuse('signature verification failed')
    const txid = getCid(signed)
    // The next nonce is the number of messages taken so far: after two it must be 2, while 1 is
    // too low and 3 leaves a gap.
    const nonce = sentBy(message.From).length
    if (message.Nonce < nonce) refuse(`message nonce too low: minimum expected nonce is ${nonce}`)
    if (message.Nonce > nonce) refuse('unfulfilled nonce gap')
    if (message.GasLimit < gasLimit) refuse("'GasLimit' field is too low")
    if (costOf(message) > readBalance(message.From)) refuse('not enough funds to execute transaction')
    // Keeps what the signed bytes say, not the JSON that came along. Parsing throws before the
    // push, so a refused message leaves no trace.
    payments.push({ txid, message: transactionParse(bytes, false) })
    return txid
  }

  // Object() turns a missing link into an empty object, so the search finds nothing instead of
  // throwing.
  const find = (link: unknown) => payments.find(({ txid }) => txid === Object(link)['/'])
  const answers: Record<string, (params: unknown[]) => unknown> = {
    StateGetActor: ([address]) => ({ Nonce: sentBy(String(address)).length }),
    MpoolGetNonce: ([address]) => sentBy(String(address)).length,
    ChainGetMessage: ([link]) => find(link)?.message ?? refuse('ipld: could not find it'),
    StateSearchMsg: ([, link]) => ({ Message: { '/': find(link)?.txid } }),
  }

  const chain = createScriptedChain({
    networkId: presetNetworksMap.fil.id,
    readAddress: (text) => (/^f[0-4]/.test(text) ? text : undefined),
    readBalance: ({ address }) => writeAmount({ units: readBalance(address), decimals: 18 }),
    // Replaces the scripted chain's own nonce, which counts what all accounts have sent together.
    describeAccount: (address) => ({ nonce: sentBy(address).length }),
    estimateFee: () => ({
      gasEIP1559: ['1', '2', '3.0000000001'].map((maxFeePerGas) => ({
        baseFeePerGas: '0.5',
        maxFeePerGas,
        maxPriorityFeePerGas: '0.1',
        gasLimit: String(gasLimit),
      })),
    }),
    accept,
    // An unknown method ends in refuse, as does an answer of undefined; a nonce of 0 passes, since
    // ?? stops only null and undefined.
    callNode: ({ method, params }) =>
      answers[method.replace('Filecoin.', '')]?.(Array.isArray(params) ? params : []) ?? refuse(method),
  })
  return { ...chain, payments, readBalance }
}
