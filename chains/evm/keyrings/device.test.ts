/*
 * Runs the keyring against a simulated device and checks both what the device showed and what it
 * signed. The payments are sent to a local Anvil chain and read back from it. For typed data, the
 * signer is recovered with ethers, or the keyring's own check is relied on. Every test case
 * creates its own device, so the recorded questions belong to that case alone.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import {
  hexlify,
  Interface,
  JsonRpcProvider,
  parseEther,
  randomBytes,
  toQuantity,
  verifyTypedData,
} from 'ethers'
import { afterAll, beforeAll, describe, expect, it } from 'vitest'
import type { Question } from '@simulated-device/firmware/DeviceSide'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { EMessageTypesEth } from '@shared/enums/messageTypes'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import { startAnvil } from '../../../device-host/chains/evm/anvil/startAnvil'
import { waitForReceipt } from '../../../tests/support/waitForReceipt'
import { createDeviceVault, testDeviceParams as deviceParams } from '../../testing/createDeviceVault'
import { Vault } from '../Vault'

/**
 * This has to be the address that the simulated device derives at the path below, or no signature
 * would match. It is in lower case because a recovered signer is lowercased before the comparison.
 */
const address = '0x9858effd232b4033e47d90003d41ec34ecaeda94'
const friend = '0x2222222222222222222222222222222222222222'

/** An account on a device, and what the device shows before it signs. */
function createDevice() {
  const shown: Question[] = []
  // `push` returns the new length, which is at least 1, so each question is recorded and approved
  // at once.
  const press = (question: Question) => shown.push(question) > 0
  const vault = createDeviceVault({
    Vault,
    network: { ...presetNetworksMap.eth, id: 'evm--31337', chainId: '31337' },
    account: { path: "m/44'/60'/0'/0/0", address },
    answers: createDeviceSdk({ press }),
  })
  return { vault, shown }
}

describe('payments', () => {
  let stateDir: string
  let chain: Awaited<ReturnType<typeof startAnvil>>
  let node: JsonRpcProvider
  beforeAll(async () => {
    stateDir = await mkdtemp(join(tmpdir(), 'device-'))
    chain = await startAnvil({ stateDir })
    // With the cache off, the nonce read for one payment already counts the payment before it.
    node = new JsonRpcProvider(chain.url, 31_337, { staticNetwork: true, cacheTimeout: -1 })
    // Enough for the two payments of 1 ETH and five fees of at most 0.001 ETH.
    await node.send('anvil_setBalance', [address, toQuantity(parseEther('10'))])
  })
  afterAll(async () => {
    // The provider goes before the chain it talks to, and the folder goes after the chain that was
    // started with it.
    node.destroy()
    await chain.stop()
    await rm(stateDir, { recursive: true })
  })

  // 5 gwei times the gas limit of 200,000 is 1,000,000 gwei, the 0.001 ETH that each case expects
  // as its highest fee. The newer fees use the same price as their cap, so they give the same row.
  const legacy = { gasPrice: toQuantity(5_000_000_000n) }
  const newer = { maxFeePerGas: legacy.gasPrice, maxPriorityFeePerGas: '0x1' }
  const accessList = [{ address: friend, storageKeys: [`0x${'01'.repeat(32)}`] }]
  // Even at 40 gas a byte, these 3,000 bytes cost 120,000 on top of the basic 21,000, which stays
  // below the gas limit.
  const long = hexlify(randomBytes(3000))
  const tokens = new Interface(['function transfer(address to, uint256 value)'])
  const transfer = tokens.encodeFunctionData('transfer', [friend, 5])
  const coins = [
    ['To', friend],
    ['Amount', '1.0 ETH'],
  ]

  it.each<[string, Partial<EvmEncodedTx>, string[][]]>([
    ['coins at a gas price', { value: toQuantity(parseEther('1')), ...legacy }, coins],
    ['coins with newer fees', { value: toQuantity(parseEther('1')), ...newer, accessList }, coins],
    ['a long call at a gas price', { data: long, ...legacy }, [['Data', long]]],
    ['a long call with newer fees', { data: long, ...newer }, [['Data', long]]],
    [
      'a token',
      { data: transfer, ...newer },

      [
        ['Contract', friend],
        ['To', friend],
        ['Units of the token', '5'],
      ],
    ],
  ])('sends %s, as shown', async (_name, change, rows) => {
    const { vault, shown } = createDevice()
    const nonce = await node.getTransactionCount(address)
    const gasLimit = toQuantity(200_000)
    const encodedTx = { from: address, to: friend, value: '0x0', nonce, gasLimit, ...change }
    const signed = await vault.signTransaction({ unsignedTx: { encodedTx }, password: '', deviceParams })
    // The node recovers the sender from the raw bytes. A wrong signature would point to another
    // address, which has no coins to pay with.
    await node.send('eth_sendRawTransaction', [signed.rawTx])
    // The recipient has no code on this chain, so even random call data ends with status 1.
    expect(await waitForReceipt(node, signed.txid)).toMatchObject({ status: 1, to: friend })
    expect(await node.getTransaction(signed.txid)).toMatchObject({ data: change.data ?? '0x' })
    const told = shown.flatMap((question) => question.rows.map(({ label, value }) => [label, value]))
    // The device may show more rows than these, and in another order.
    expect(told).toEqual(expect.arrayContaining([...rows, ['Highest fee', '0.001 ETH']]))
  })
})

describe('typed data', () => {
  const types = {
    Person: [
      { name: 'name', type: 'string' },
      { name: 'wallets', type: 'address[]' },
    ],
    Order: [
      { name: 'from', type: 'Person' },
      { name: 'to', type: 'Person[2]' },
      { name: 'amount', type: 'uint256' },
      { name: 'change', type: 'int16' },
      { name: 'isUrgent', type: 'bool' },
      { name: 'data', type: 'bytes' },
      { name: 'id', type: 'bytes4' },
    ],
  }
  // The name has 5 characters but 7 bytes in UTF-8, so a mix-up of the two lengths would change
  // the signature.
  const domain = { name: 'Grüße', chainId: 31_337, verifyingContract: friend }
  const person = (name: string) => ({ name, wallets: [address, friend] })
  // The values sit at edges of the encoding: the amount is 2^128, which needs 17 bytes, the change
  // is negative and one name is empty. `length` sets only the size of `data`, in bytes.
  const createOrder = (length: number) => ({
    from: person('Ann'),
    to: [person('Ben'), person('')],
    amount: '340282366920938463463374607431768211456',
    change: -5,
    isUrgent: false,
    data: `0x${'ab'.repeat(length)}`,
    id: '0x01020304',
  })

  const sign = async (length: number) => {
    const { vault, shown } = createDevice()
    const message = createOrder(length)
    const text = JSON.stringify({ types, primaryType: 'Order', domain, message })
    const messages = [{ type: EMessageTypesEth.TYPED_DATA_V4, message: text }]
    const [signature = ''] = await vault.keyring.signMessage({ messages, password: '', deviceParams })
    // Ethers hashes the objects themselves and not the JSON text, so this checks the keyring's
    // hashing independently.
    expect(verifyTypedData(domain, types, message, signature).toLowerCase()).toBe(address)
    return shown.flatMap(({ rows }) => rows.map(({ label, value }) => `${label}: ${value}`))
  }

  // 1,536 bytes of `data` are still shown field by field; with one more, the first row is a hash.
  it.each([
    ['in full', 1536, /^name: Grüße,.*to 0 wallets 1: 0x2222.*change: -5,isUrgent: false/],
    ['by its hashes where it is long', 1537, /^Domain hash: 0x/],
  ])('is signed %s', async (_name, length, rows) => {
    // `String` joins the rows with commas, which the patterns rely on.
    expect(String(await sign(length))).toMatch(rows)
  })

  it('is signed as dapps mean it: with structs that are missing, without fields, or as a domain alone', async () => {
    const person = [
      { name: 'name', type: 'string' },
      { name: 'mother', type: 'Person' },
    ]
    const { TYPED_DATA_V3, TYPED_DATA_V4 } = EMessageTypesEth
    const create = (message: object, primaryType = 'Person') =>
      JSON.stringify({ types: { Person: person }, primaryType, domain, message })
    // `Person` contains itself, so the chain has to end somewhere: with an explicit null in V4,
    // and with a field that is left out in V3. The last message has nothing but its domain.
    const messages = [
      { type: TYPED_DATA_V4, message: create({ name: 'Ann', mother: { name: 'Eva', mother: null } }) },
      { type: TYPED_DATA_V3, message: create({ name: 'Ann', mother: { name: 'Eva' } }) },
      { type: TYPED_DATA_V4, message: create({}, 'EIP712Domain') },
    ]
    const { vault, shown } = createDevice()
    // The keyring refuses the signature of anything else.
    await vault.keyring.signMessage({ messages, password: '', deviceParams })
    // The last row is the innermost name for the two persons, and the primary type where only a
    // domain is signed.
    expect(shown.map(({ rows }) => rows.at(-1)?.value)).toEqual(['Eva', 'Eva', 'EIP712Domain'])
  })
})
