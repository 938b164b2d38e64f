/*
 * Asks the kaspa-wasm library for its own view of addresses, locking scripts, message signatures
 * and transactions, so that results made elsewhere can be held against it. Coins come in as plain
 * objects, and one helper turns them into the library's entries for both building and reading
 * transactions. The script lookup also serves the message check, which cuts the public key out of
 * the script.
 */
import * as kaspa from 'kaspa-wasm'

export type KaspaCoin = { txid: string; vout: number; script: string; amount: bigint }
type PeerTx = {
  inputs: (KaspaCoin & { signatureScript?: string })[]
  outputs: Pick<KaspaCoin, 'script' | 'amount'>[]
}

const {
  Address,
  MassCalculator,
  PaymentOutput,
  ScriptPublicKey,
  SignableTransaction,
  Transaction,
  UtxoEntries,
} = kaspa
const calculator = new MassCalculator(kaspa.getConsensusParametersByNetwork(0))
const someAddress = 'kaspa:qqd6e65yefepe9wk0m9vuxdufxd80sphy67gwwd0vdaumzdt4tc9s3qt0lqeh'

const toEntry = ({ txid, vout, script, amount }: KaspaCoin) => ({
  address: someAddress,
  outpoint: { transactionId: txid, index: vout },
  utxoEntry: {
    amount,
    scriptPublicKey: new ScriptPublicKey(0, script),
    blockDaaScore: 5n,
    isCoinbase: false,
  },
})

// What the network's own library makes of keys, addresses and transactions.

export const createFriend = (): string => kaspa.Keypair.random().toAddress(0).toString()

/**
 * Builds a throwaway transaction that pays the address and reads the script off its first output.
 * The invented coin of 10^10 units covers the payment of 10^8, and the remainder goes to the
 * change address.
 */
export function getScript(address: string): string {
  const coin = { txid: 'ab'.repeat(32), vout: 0, script: `20${'ab'.repeat(32)}ac`, amount: 10n ** 10n }
  const payment = new PaymentOutput(new Address(address), 10n ** 8n)
  const change = new Address(someAddress)
  const { tx } = kaspa.createTransaction([toEntry(coin)], [payment], change, 0n, undefined, 1, 1)
  return tx.outputs[0].scriptPublicKey.script
}

export const checkMessage = ({
  address,
  ...signed
}: {
  address: string
  message: string
  /**
   * A script of "20", 64 hex digits and "ac" has 68 characters; cutting two at either end leaves
   * the 64 of the key.
   */
  signature: string
}): boolean => kaspa.verifyMessage({ ...signed, publicKey: getScript(address).slice(2, -2) })

/** Its id, its weight, and what each input's signature has to be made over, as hex. */
export function readPeerTx({ inputs, outputs }: PeerTx): { txid: string; mass: number; digests: string[] } {
  const { log } = console
  // The library prints what it reads.
  console.log = () => undefined
  try {
    const tx = new Transaction({
      version: 0,
      lockTime: 0n,
      gas: 0n,
      payload: '',
      subnetworkId: '00'.repeat(20),
      inputs: inputs.map(({ txid, vout, signatureScript = '' }) => ({
        previousOutpoint: { transactionId: txid, index: vout },
        signatureScript,
        sequence: 0n,
        sigOpCount: 1,
      })),
      outputs: outputs.map(({ script, amount }) => ({
        value: amount,
        scriptPublicKey: new ScriptPublicKey(0, script),
      })),
    })
    // The entries keep the order of the inputs, so a digest's place tells which input it belongs
    // to.
    return {
      txid: tx.finalize().toString(),
      mass: calculator.calcMassForTransaction(tx),
      digests: new SignableTransaction(tx, new UtxoEntries(inputs.map(toEntry))).getScriptHashes(),
    }
  } finally {
    // Also runs when the library throws, as the whole process would stay silent otherwise.
    console.log = log
  }
}
