/*
 * Starts a real Conflux node, puts a small token on it and places the scripted wallet server in
 * front. Balances, nonces, gas limits and sending go through to the node, while the price levels
 * are fixed here. The order matters: the owner has coins from the first block and pays for the
 * token, whose address the server then needs. Whoever starts it has to call stopNode when done.
 */
import { createServer } from 'node:net'
import { createServer as createNode } from '@xcfx/node'
import { keccak256 } from 'ethers'
import { address as addresses, PrivateKeyAccount } from 'js-conflux-sdk'
import { JsonRPCRequest } from '@chains/base/nodes/JsonRPCRequest'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { writeAmount } from '@shared/numbers/writeAmount'
import { createScriptedChain } from '../createScriptedChain'

/**
 * Shared by the node and the owner's signatures, which have to agree on it.
 */
const chainId = 1029
/**
 * Named in the first block of the chain, so this account can pay for the token and give coins
 * away.
 */
const ownerKey = `0x${'1'.repeat(64)}`

/**
 * Gives 1000 to its maker, lets people transfer and approve, and answers any other question with a balance. That of
 * nobody is the number of decimals.
 */
const tokenCode =
  '0x6006600055633b9aca003355606d8060176000396000f360003560e01c8063a9059cbb146031578063095ea7b3146050578063dd62ed3e14605e57600435545b60005260206000f35b6024353354818110606757819003335560043580548201905560016028565b602435600435195560016028565b60243519546028565b60006000fd'

/**
 * Port 0 lets the system choose. The address has to be read before closing, as a closed server has
 * none, and the server has to be closed before the node can take the port.
 */
const findFreePort = async (): Promise<number> => {
  const server = createServer()
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve))
  const address = server.address()
  await new Promise((resolve) => server.close(resolve))
  return typeof address === 'object' && address ? address.port : 0
}

/**
 * Turns anything but a plain object into an empty one, so that reading a field of a missing answer
 * gives undefined instead of throwing.
 */
const read = (value: unknown) => (isPlainObject(value) ? value : {})

/** A whole Conflux node with a token, which puts each transaction into a block at once, behind the wallet server. */
export async function startConflux() {
  const [port, peerPort] = [await findFreePort(), await findFreePort()]
  const program = await createNode({
    chainId,
    jsonrpcHttpPort: port,
    tcpPort: peerPort,
    udpPort: peerPort,
    devPackTxImmediately: true,
    genesisSecrets: [ownerKey],
  })
  await program.start()
  const rpcUrl = `http://127.0.0.1:${port}`
  const node = new JsonRPCRequest(rpcUrl)
  const owner = new PrivateKeyAccount(ownerKey, chainId)
  // Gives bare hex without 0x, ready to be padded into call data.
  const toHex = (address: string) => addresses.decodeCfxAddress(address).hexAddress.toString('hex')

  // The node tells numbers as hex strings, which BigInt reads: 0x10 becomes 16. A missing answer
  // makes it throw.
  const readNumber = async (method: string, params: unknown[]) =>
    BigInt(String(await node.call(method, params)))
  const readNonce = async (address: string) => Number(await readNumber('cfx_getNextNonce', [address]))

  /** Gives the receipt. */
  async function sendAsOwner(fields: { to?: string; value?: bigint; data?: string }) {
    // Given fields replace the empty data, but not the sender or the nonce, which come after them.
    // The nonce is asked for on each call, so calls have to be awaited one by one; two at once
    // could get the same number.
    const tx = await owner.signTransaction({
      data: '0x',
      ...fields,
      from: owner.address,
      chainId,
      nonce: await readNonce(owner.address),
      epochHeight: Number(await readNumber('cfx_epochNumber', [])),
      gas: 1_000_000,
      gasPrice: 1_000_000_000,
      storageLimit: 2048,
    })
    const txid = await node.call('cfx_sendRawTransaction', [tx.serialize()])
    // Can be asked for straight away because the node packs each transaction on arrival.
    return read(await node.call('cfx_getTransactionReceipt', [txid]))
  }

  /** Also for what waits for another one. */
  const mine = async () => {
    for (const _block of Array(10).keys()) await node.call('test_generateOneBlock', [10, 300_000])
  }

  const { contractCreated } = await sendAsOwner({ data: tokenCode })
  // The short form in small letters, without the part that names the kind of address.
  const token = addresses.simplifyCfxAddress(String(contractCreated)).toLowerCase()
  // Asks the token a question without sending a transaction. Each address has 40 hex digits and is
  // padded in front to 64, the width of one argument.
  const ask = (selector: string, ...args: string[]) => {
    const data = `0x${selector}${args.map((address) => toHex(address).padStart(64, '0')).join('')}`
    return readNumber('cfx_call', [{ to: token, data }])
  }
  const readBalance = async (address: string) => readNumber('cfx_getBalance', [address])

  const chain = createScriptedChain({
    networkId: presetNetworksMap.cfx.id,
    readAddress: (text) => (addresses.isValidCfxAddress(text) ? text : undefined),
    tokens: [{ address: token, symbol: 'USDX', decimals: 6 }],
    // Without a contract the coin is meant, with 18 decimals. Token units have 6, so 2,500,000 is
    // written as 2.5.
    readBalance: async ({ address, contract }) =>
      contract
        ? writeAmount({ units: await ask('70a08231', address), decimals: 6 })
        : writeAmount({ units: await readBalance(address), decimals: 18 }),
    describeAccount: async (address) => ({ nonce: await readNonce(address) }),
    estimateFee: async (encodedTx) => {
      const { from, to, data } = read(encodedTx)
      // What it sends along changes nothing, and may be all that there is.
      const { gasLimit } = read(await node.call('cfx_estimateGasAndCollateral', [{ from, to, data }]))
      // The limit comes as hex and is passed on in decimals, 0x5208 as 21000. The three levels
      // differ in price only.
      const level = (gasPrice: string) => ({ gasPrice, gasLimit: String(Number(gasLimit)) })
      return { gas: ['1', '2', '3'].map(level) }
    },
    callNode: ({ method, params }) => node.call(method, Array.isArray(params) ? params : undefined),
    // What came to the node another way is known to the server, too.
    accept: async (tx) => {
      // The hash of the signed bytes is the transaction's id, so the node can be asked about it
      // before sending. If it is known, its hash is returned and nothing is sent twice.
      const known = read(await node.call('cfx_getTransactionByHash', [keccak256(tx)]))
      return String(known.hash ?? (await node.call('cfx_sendRawTransaction', [tx])))
    },
  })

  return {
    ...chain,
    rpcUrl,
    token,
    mine,
    readBalance,
    readTokens: (address: string) => ask('70a08231', address),
    // The owner of the tokens comes first and the one allowed to spend them second; swapped, the
    // question is about another allowance.
    readAllowance: (from: string, spender: string) => ask('dd62ed3e', from, spender),
    /** In drip. */
    giveCoins: (to: string, value: bigint) => sendAsOwner({ to, value }),
    giveTokens: (to: string, units: bigint) => {
      // Both arguments fill 64 hex digits: 1,000,000 units become f4240 with 59 zeros in front.
      // The tokens come from the owner's own balance.
      const args = [toHex(to), units.toString(16)].map((part) => part.padStart(64, '0'))
      return sendAsOwner({ to: token, data: `0xa9059cbb${args.join('')}` })
    },
    stopNode: () => program.stop(),
  }
}
