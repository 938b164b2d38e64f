/*
 * Runs EvmApiProvider against a local Anvil chain that is started once and shared by the tests, so
 * blocks, balances and contract codes carry over from one to the next. Contracts that misbehave
 * are made by writing code straight to fixed addresses. The provider's storage is faked by two
 * lists, which are emptied before each test and which a test can fill or replace at any time.
 * Where the node itself has to fail or to answer something particular, a subclass of
 * JsonRPCRequest or a spy takes its place.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import erc20 from '@openzeppelin/contracts/build/contracts/ERC20PresetFixedSupply.json'
import {
  ContractFactory,
  encodeBytes32String,
  Interface,
  JsonRpcProvider,
  parseUnits,
  toQuantity,
} from 'ethers'
import type { Signer, TransactionRequest } from 'ethers'
import { afterAll, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest'
import { calculateFeeForSend } from '@chains/display/fees/calculateFeeForSend'
import { platform } from '@platform/index'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { JsonRPCResponseError } from '@shared/errors'
import { requestHelper } from '@shared/request/requestHelper'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TokenInfo } from '@shared/types/tokenInfo'
import { startAnvil } from '../../../device-host/chains/evm/anvil/startAnvil'
import type { RunningAnvil } from '../../../device-host/chains/evm/anvil/startAnvil'
import { convertFeeEstimate } from '../../base/fees/convertFeeEstimate'
import { createVaultBackground } from '../../testing/testVault'
import { JsonRPCRequest } from '../../base/nodes/JsonRPCRequest'
import type { JsonRpcCall } from '../../base/nodes/JsonRPCRequest'
import { createShopCode } from '../../../tests/support/createShopCode'
import { oddTokens } from '../../../tests/support/oddTokens'
import { waitForReceipt } from '../../../tests/support/waitForReceipt'
import { avoidOwnEcho } from './avoidOwnEcho'
import { isContractFailure } from './contractCalls'
import { EvmApiProvider } from './EvmApiProvider'
import { readBalances } from './readBalances'
import { readFeeLevels } from './readFeeLevels'
import { readHistoryTx } from './readHistoryTx'
import { l2PriceOracleAddress } from './readL1Fee'

const { localtest, mc } = presetNetworksMap
const networkId = localtest.id
const friend = '0x2222222222222222222222222222222222222222'
/** All its functions answer 7, so that it has no readable name. */
const nameless = '0x7777777777777777777777777777777777777777'
/**
 * Gets the EVM's INVALID instruction as its code, so that calls to it fail.
 */
const broken = '0x8888888888888888888888888888888888888888'
const transferData = new Interface(erc20.abi).encodeFunctionData('transfer', [friend, 1])

let stateDir: string
let chain: RunningAnvil
let node: JsonRpcProvider
let signer: Signer
let me: string
let token: string
let stored: TokenInfo[]
let added: string[]

beforeAll(async () => {
  stateDir = await mkdtemp(join(tmpdir(), 'provider-'))
  chain = await startAnvil({ stateDir })
  // The network is fixed, which spares ethers from asking for it, and the negative cacheTimeout
  // turns off its cache. Otherwise a value read twice within a short time could be the one from
  // before a block.
  node = new JsonRpcProvider(chain.url, 31_337, { staticNetwork: true, cacheTimeout: -1 })
  node.pollingInterval = 20
  signer = await node.getSigner(0)
  me = await signer.getAddress()
  const factory = new ContractFactory(erc20.abi, erc20.bytecode, signer)
  const contract = await factory.deploy('Test Dollar', 'TUSD', parseUnits('1000.5'), me)
  await waitForReceipt(node, contract.deploymentTransaction()?.hash ?? '')
  // In lower case, as the provider reports the addresses of tokens in the results compared below.
  token = (await contract.getAddress()).toLowerCase()
  await node.send('anvil_setCode', [nameless, '0x600760005260206000f3'])
  await node.send('anvil_setCode', [broken, '0xfe'])
  await node.send('anvil_setBalance', [friend, toQuantity(parseUnits('2.5'))])
})
afterAll(async () => {
  // Ends the polling of ethers before the chain goes away.
  node.destroy()
  await chain.stop()
  await rm(stateDir, { recursive: true })
})
beforeEach(() => {
  stored = []
  added = []
})

/**
 * Network data can be replaced, but the requests go to the same local chain in any case.
 */
const createProvider = (network: ServerNetwork = localtest) =>
  new EvmApiProvider({
    url: chain.url,
    networkId: network.id,
    backgroundApi: {
      simpleDb: {
        ...createVaultBackground().simpleDb,
        localTokens: {
          getTokens: async ({ tokenIdOnNetworkList }) =>
            stored.filter(({ address }) => tokenIdOnNetworkList.includes(address)),
          getNetworkTokens: async () => Object.fromEntries(stored.map((known) => [known.address, known])),
        },
        customTokens: { getAddedContracts: async () => added },
      },
      serviceNetwork: { getNetwork: async () => network },
      serviceCustomRpc: {
        // Puts the coin among the stored tokens, where getTokens finds it under the empty address.
        ensurePresetCustomNetworkNativeToken: async (native) => {
          stored.push({ address: '', name: native.symbol, isNative: true, ...native })
        },
      },
    },
  })

/**
 * Waits for the receipt, so that whatever is read next already includes the transaction.
 */
const send = async (request: TransactionRequest): Promise<string> => {
  const { hash } = await signer.sendTransaction(request)
  await waitForReceipt(node, hash)
  return hash
}

describe('accounts and tokens', () => {
  it('lists the coin and the tokens among the contracts, asking for all balances at once', async () => {
    // Only watches: without a mock implementation the spy lets requests through to the chain.
    const requests = vi.spyOn(platform.requests, 'send')
    // The token stands here twice, the second time in capitals with its "0x" restored, and must be
    // listed once. The failing contract and the address without code must drop out.
    const contractList = [token, broken, token.toUpperCase().replace('X', 'x'), nameless, friend]
    const requestApiParams = { networkId, accountAddress: friend, contractList, hiddenTokens: [nameless] }
    const { tokens, riskTokens } = (await createProvider().listAccountToken({ requestApiParams })).data.data
    // Other tests' apps may still be asking something.
    const own = requests.mock.calls.filter(([{ url }]) => url === chain.url)
    requests.mockRestore()
    expect(own).toHaveLength(2)
    // A hidden token isn't merely removed from the result, it isn't asked about at all.
    expect(JSON.stringify(own)).not.toContain(nameless)

    // The coin has an empty address, so its key ends with the underscore.
    const key = `${networkId}_${friend}_`
    expect(tokens.data).toMatchObject([
      { $key: key, address: '', symbol: 'ETH', decimals: 18, isNative: true },
      { $key: key + token, address: token, name: 'Test Dollar', symbol: 'TUSD', decimals: 18 },
    ])
    expect(tokens.map).toMatchObject({
      [key]: { balance: '2500000000000000000', balanceParsed: '2.5', price: 0, fiatValue: '0' },
      [key + token]: { balance: '0', balanceParsed: '0' },
    })
    expect(tokens.fiatValue).toBe('0')
    expect(tokens.keys).toMatch(/^[0-9a-f]{32}$/)
    expect(riskTokens).toMatchObject({ data: [], map: {}, fiatValue: '0' })
  })

  it('asks for balances each time, and not for names', async () => {
    const query = { accountAddress: friend, contractList: [token] }
    // Lets the names be read once before requests are counted. The second query uses a new
    // provider, so what was learned has to outlast the instance.
    await createProvider().listAccountTokenFromRpc(query)
    const requests = vi.spyOn(platform.requests, 'send')
    const [found] = await createProvider().listAccountTokenFromRpc(query)
    const own = requests.mock.calls.filter(([{ url }]) => url === chain.url)
    requests.mockRestore()
    expect(own).toHaveLength(1)
    expect(found).toMatchObject({ info: { symbol: 'TUSD' }, balance: expect.any(String) })
  })

  it('tells the balance and the nonce of an account when asked for them', async () => {
    const provider = createProvider()
    // Neither balance nor nonce was asked for, so neither may appear, not even as zero.
    expect((await provider.getAccount({ networkId, accountAddress: friend })).data.data).toEqual({
      address: friend,
    })
    const all = { networkId, accountAddress: friend, withNetWorth: true, withNonce: true }
    expect((await provider.getAccount(all)).data.data).toEqual({
      address: friend,
      netWorth: '0',
      balance: '2500000000000000000',
      balanceParsed: '2.5',
      nonce: 0,
    })
  })

  it('tells of single tokens, with balances for an account', async () => {
    const provider = createProvider()
    const query = async (request: { accountAddress?: string; contractList?: string[]; keywords?: string }) =>
      (await provider.queryAccountToken({ networkId, ...request })).data.data
    // The nameless contract answers 7 to decimals and to the balance, which makes 7 / 10^7 =
    // 0.0000007. A 7 isn't readable as a name, so that stays empty.
    expect(await query({ accountAddress: me, contractList: [token, nameless] })).toMatchObject([
      { info: { symbol: 'TUSD' }, balanceParsed: '1000.5', price: '0', fiatValue: '0' },
      { info: { name: '', symbol: '', decimals: 7 }, balance: '7', balanceParsed: '0.0000007' },
    ])
    // The empty address asks for the coin. The failing contract is left out without spoiling the
    // others.
    expect(await query({ contractList: ['', broken, token] })).toMatchObject([
      { info: { symbol: 'ETH' } },
      { info: { address: token } },
    ])

    expect(await query({ keywords: token })).toMatchObject([{ info: { symbol: 'TUSD' } }])
    // A word can only be matched against tokens that the wallet has stored, and none is stored
    // yet. An address, as above, can be looked up on the chain.
    expect(await query({ keywords: 'renamed' })).toEqual([])
    expect(await query({ keywords: '' })).toEqual([])
    // What the wallet knows already isn't asked of the node again.
    stored = [{ address: token, name: 'Renamed', symbol: 'R', decimals: 18, isNative: false }]
    expect(await query({ keywords: 'renamed' })).toMatchObject([{ info: { address: token } }])
    // The symbol tells the two sources apart: the chain would say TUSD, the stored record says R.
    expect(await query({ keywords: token.toUpperCase() })).toMatchObject([{ info: { symbol: 'R' } }])
    expect(await query({ contractList: [token] })).toMatchObject([{ info: { symbol: 'R' } }])
  })

  it('reads the names of tokens that give them as 32 bytes', async () => {
    const early = '0x9999999999999999999999999999999999999999'
    // The code gives the same 32 bytes to each call, hence the equal name and symbol.
    await node.send('anvil_setCode', [early, `0x7f${encodeBytes32String('MKT').slice(2)}60005260206000f3`])
    const { data } = (await createProvider().queryAccountToken({ networkId, contractList: [early] })).data
    expect(data).toMatchObject([{ info: { name: 'MKT', symbol: 'MKT' } }])
  })

  it('keeps no more than the beginning of a long name', async () => {
    const wordy = '0x9999999999999999999999999999999999999998'
    await node.send('anvil_setCode', [wordy, '0x60206000526113886020526113e06000f3'])
    const [found] = await createProvider().getChainTokens({ contractList: [wordy] })
    expect([found?.name.length, found?.symbol.length]).toEqual([1000, 1000])
  })

  it('never shows an account as empty because the node refuses to tell', async () => {
    // Swaps each call for a method the node doesn't have. The batch as such succeeds, and only the
    // single answers are errors, which is the case that could be mistaken for a balance of zero.
    class RefusingNode extends JsonRPCRequest {
      override batchCall(calls: readonly JsonRpcCall[]) {
        return super.batchCall(calls.map(() => ['eth_tooManyRequests']))
      }
    }
    const client = new RefusingNode(chain.url)
    // The tokens are read from the willing node first, so that just the balances are refused.
    const tokens = await createProvider().getChainTokens({ contractList: ['', token] })
    for (const info of tokens) {
      // The coin and the token are tried one at a time, so that the failure of one can't cover up
      // for the other.
      const balances = readBalances({ client, accountAddress: me, tokens: info ? [info] : [] })
      await expect(balances).rejects.toThrow()
    }
  })

  // The third value is the error code, -32000 if left out. The cases with false contain words such
  // as "evm", "stack" or "execution" as well, so a single word can't decide.
  it.each([
    [true, 'execution reverted: paused', 3],
    [true, 'evm: execution reverted'],
    [true, 'execution failed'],
    [true, 'VM execution error.', -32_015],
    [true, 'VM Exception while processing transaction: revert'],
    [true, 'EVM error InvalidFEOpcode'],
    [true, 'invalid opcode: INVALID'],
    [true, 'stack underflow (0 <=> 2)'],
    [true, 'EVM error OutOfOffset'],
    [true, 'EVM error MemoryLimitOOG'],
    [true, 'return data out of bounds'],
    [true, 'gas uint64 overflow'],
    [false, 'evm: request timed out'],
    [false, 'zkevm-node: too many requests'],
    [false, 'full stack is restarting'],
    [false, 'execution aborted (timeout = 5s)'],
  ])(
    'knows a failure of the contract (%s) from one of the node: %s',
    (isOfContract, message, code = -32_000) => {
      const error = new JsonRPCResponseError(message, { error: { code, message } })
      expect(isContractFailure(error)).toBe(isOfContract)
    },
  )

  it('never counts a token as nothing whose contract does not tell', async () => {
    // Being stored, the token has its name without any call, and only its balance is out of reach.
    // A query for it then leaves the balance undefined, while the list of the account omits the
    // token.
    stored = [{ address: broken, name: 'Paused', symbol: 'P', decimals: 18, isNative: false }]
    const provider = createProvider()
    const account = { networkId, accountAddress: friend, contractList: [broken] }
    const [paused] = (await provider.queryAccountToken(account)).data.data
    expect([paused?.info.symbol, paused?.balance, paused?.balanceParsed]).toEqual(['P', undefined, undefined])
    const { tokens } = (await provider.listAccountToken({ requestApiParams: account })).data.data
    expect(tokens.data).toMatchObject([{ isNative: true }])
  })

  it('knows the coin of the preset network without server data, and its price in dollars', async () => {
    // Without currency settings, values are expected in dollars.
    const settings = vi.spyOn(requestHelper, 'getSettingsPersistAtom').mockResolvedValue({})
    // Kept before the spy replaces it. Calling platform.requests.send from inside the mock would
    // call the mock again, without end.
    const { send: sendRequest } = platform.requests
    // Requests to the chain go through, and anything else gets the made-up market answer.
    const market = vi.spyOn(platform.requests, 'send').mockImplementation(async (request) => {
      if (request.url === chain.url) return sendRequest(request)
      const body = new TextEncoder().encode('[{"symbol":"MC/USDT","close":1.2,"chg":-0.05}]')
      return { status: 200, headers: {}, url: request.url, body }
    })
    const provider = createProvider(mc)
    const account = { networkId: mc.id, accountAddress: friend }
    const { tokens } = (await provider.listAccountToken({ requestApiParams: account })).data.data
    expect(stored).toMatchObject([{ symbol: 'MC', decimals: 18 }])
    // 2.5 coins at 1.2 are worth 3. The change of -0.05 is a fraction and is shown as -5 percent.
    expect(Object.values(tokens.map)).toMatchObject([{ price: 1.2, price24h: -5, fiatValue: '3' }])
    expect(tokens.fiatValue).toBe('3')

    // The price is in dollars, so for another currency no value is given rather than a wrong one.
    settings.mockResolvedValue({ currencyInfo: { id: 'jpy' } })
    const inYen = (await provider.listAccountToken({ requestApiParams: account })).data.data
    expect(inYen.tokens.fiatValue).toBe('0')

    settings.mockResolvedValue({})
    market.mockImplementation(async (request) => {
      if (request.url === chain.url) return sendRequest(request)
      throw new Error('No market')
    })
    // A market that fails takes away the worth, but not the balance.
    const worth = await provider.getAccount({ ...account, withNetWorth: true })
    expect(worth.data.data).toMatchObject({ netWorth: '0', balanceParsed: '2.5' })
    market.mockRestore()
    settings.mockRestore()
  })
})

describe('fees', () => {
  // The base fee applies to the next block only, so that block is mined at once and becomes the
  // newest.
  const mineWithBaseFee = async (gwei: string) => {
    await node.send('anvil_setNextBlockBaseFeePerGas', [toQuantity(parseUnits(gwei, 'gwei'))])
    await node.send('evm_mine', [])
  }

  it('has three levels with a base fee, and limits with room for contracts only', async () => {
    await mineWithBaseFee('20')
    const provider = createProvider()
    const toFriend = { from: me, to: friend, value: '0x0', data: '0x' }
    const estimate = (await provider.estimateFee({ encodedTx: toFriend })).data.data
    // The 20 gwei appear in the levels below. The separate baseFee is the part that a rollup pays
    // to the chain below it, and there is none here.
    expect(estimate).toMatchObject({ nativeSymbol: 'ETH', feeSymbol: 'Gwei', baseFee: '0', isEIP1559: true })
    const tip = Number(await node.send('eth_maxPriorityFeePerGas', [])) / 1e9
    // The tip is multiplied by 1, 1.25 and 1.3, and the maximum is twice the base fee plus the
    // tip, 40 + 1.25 for the second level if the tip is 1. A plain transfer needs exactly 21000
    // gas, so it gets no extra room.
    expect(estimate.gasEIP1559).toEqual(
      [tip, tip * 1.25, tip * 1.3].map((maxPriorityFeePerGas) => ({
        baseFeePerGas: '20',
        maxPriorityFeePerGas: String(maxPriorityFeePerGas),
        maxFeePerGas: String(40 + maxPriorityFeePerGas),
        gasLimit: '21000',
        gasLimitForDisplay: '21000',
      })),
    )

    const accessList = [{ address: token, storageKeys: [] }]
    const listed = (await provider.estimateFee({ encodedTx: { ...toFriend, accessList } })).data.data
    // An address in the access list costs 2400 gas, and 21000 + 2400 = 23400. This still involves
    // no contract, so nothing is added on top.
    expect(listed.gasEIP1559?.[0]).toMatchObject({ gasLimit: '23400' })

    const ofToken = { from: me, to: token, value: '0x0', data: transferData }
    const [level] = (await provider.estimateFee({ encodedTx: ofToken })).data.data.gasEIP1559 ?? []
    // What a contract uses may change until the transaction is in a block, so its limit is a fifth
    // above the estimate, rounded up.
    expect(Number(level?.gasLimit)).toBe(Math.ceil(Number(level?.gasLimitForDisplay) * 1.2))
    // The friend holds none of these tokens, so the transfer would revert. The contract's reason
    // must get through instead of an estimate.
    await expect(provider.estimateFee({ encodedTx: { ...ofToken, from: friend } })).rejects.toThrow('exceeds')
  })

  // A node that derives its suggestion from recent tips would hear the wallet's own payments. If
  // each estimate followed the last one, the levels above the first would drive it up step by
  // step.
  it('asks the same for sixty payments in a row, also after one that paid far more', async () => {
    const provider = createProvider()
    const estimate = async () => (await provider.estimateFee({})).data.data.gasEIP1559 ?? []
    const pay = (gwei: { maxFeePerGas: string; maxPriorityFeePerGas: string }) =>
      send({
        to: friend,
        gasLimit: 21_000,
        maxFeePerGas: parseUnits(gwei.maxFeePerGas, 'gwei'),
        maxPriorityFeePerGas: parseUnits(gwei.maxPriorityFeePerGas, 'gwei'),
      })
    for (let count = 0; count < 60; count += 1) {
      const levels = await estimate()
      expect(levels.map((level) => level.maxPriorityFeePerGas)).toEqual(['1', '1.25', '1.3'])
      // Takes the three levels in turn, so that the dearer ones get their chance to raise the
      // suggestion.
      const level = levels[count % 3]
      if (level) await pay(level)
      // A single tip of 500 gwei halfway through must not raise the levels that are asked for
      // afterwards.
      if (count === 30) await pay({ maxFeePerGas: '500', maxPriorityFeePerGas: '500' })
    }
  })

  // The suggestion is 30 gwei each time, and the last number is what should be left of it.
  // 0x6fc23ac00 is 30 gwei as well, so nobody paid less. 0x5d21dba00 is 25 gwei, and the
  // suggestion comes down to it because the blocks are nearly empty.
  it.each([
    [
      'stands where blocks are in demand',
      { gasUsedRatio: [0.3, 0.6, 0.4], reward: [['0x1'], ['0x1'], ['0x1']] },
      30,
    ],
    ['stands while a block is full', { gasUsedRatio: [0, 0, 1], reward: [['0x0'], ['0x0'], ['0x1']] }, 30],
    ['stands where nobody pays less', { gasUsedRatio: [0.01, 0], reward: [['0x6fc23ac00'], ['0x0']] }, 30],
    ['stands where the node keeps no history', undefined, 30],
    ['gives way to what others paid', { gasUsedRatio: [0.01, 0], reward: [['0x5d21dba00'], ['0x0']] }, 25],
  ])('the suggestion of the node %s', async (_case, history, gwei) => {
    class SuggestingNode extends JsonRPCRequest {
      /**
       * Gives the history to whatever is asked, undefined included.
       */
      override async call() {
        return history
      }
    }
    const suggested = parseUnits('30', 'gwei')
    const found = await avoidOwnEcho({ client: new SuggestingNode(chain.url), suggested })
    expect(found).toBe(parseUnits(String(gwei), 'gwei'))
  })

  // A base fee of zero is treated like none at all, so the levels have a single gasPrice. They
  // lack a limit because no transaction was given to estimate.
  it('falls back to the price of gas when there is no base fee', async () => {
    await mineWithBaseFee('0')
    const { isEIP1559, gas } = (await createProvider().estimateFee({})).data.data
    const price = Number(await node.send('eth_gasPrice', [])) / 1e9
    expect(isEIP1559).toBe(false)
    expect(gas).toEqual(
      [price, price * 1.25, price * 1.3].map((gasPrice) => ({ gasPrice: String(gasPrice) })),
    )
  })

  it('has levels without the tip or the blocks that a node refuses to tell', async () => {
    // Replaces just the one method in a batch and leaves the rest to the node, so the levels have
    // to be made from what remains.
    const readWithout = (method: string) => {
      class RefusingNode extends JsonRPCRequest {
        override batchCall(calls: readonly JsonRpcCall[]) {
          return super.batchCall(calls.map((call) => (call[0] === method ? ['eth_noSuchThing'] : call)))
        }
      }
      return readFeeLevels({ client: new RefusingNode(chain.url), feeMeta: localtest.feeMeta })
    }
    // Four blocks, of which the last three have 30, 10 and 20. The 40 lies too far back and must
    // not count.
    for (const gwei of ['40', '30', '10', '20']) await mineWithBaseFee(gwei)
    expect((await readWithout('eth_getBlockByNumber')).gas).toHaveLength(3)
    // A quarter of the highest base fee of the last three blocks.
    expect((await readWithout('eth_maxPriorityFeePerGas')).gasEIP1559).toMatchObject([
      { maxPriorityFeePerGas: '7.5', maxFeePerGas: '47.5' },
      { maxPriorityFeePerGas: '9.375' },
      { maxPriorityFeePerGas: '9.75' },
    ])
  })

  it('adds what a rollup pays to the chain below it', async () => {
    // Answers the length of the call.
    await node.send('anvil_setCode', [l2PriceOracleAddress, '0x3660005260206000f3'])
    const feeMeta = { ...localtest.feeMeta, decimals: 0 }
    const provider = createProvider({ ...localtest, feeMeta })
    const estimateBaseFee = async (data: string) =>
      Number((await provider.estimateFee({ encodedTx: { from: me, to: token, data } })).data.data.baseFee)
    // The difference of two estimates removes what both calls have in common. What is left is
    // divided by the 3200 added bytes and has to come to about 1.5 for each.
    const added =
      (await estimateBaseFee(transferData + '00'.repeat(3200))) - (await estimateBaseFee(transferData))
    expect(added / 3200).toBeCloseTo(1.5, 1)
    // If the oracle fails, the fee has no such part, and the estimate still succeeds.
    await node.send('anvil_setCode', [l2PriceOracleAddress, '0xfe'])
    expect(await estimateBaseFee(transferData)).toBe(0)
  })

  it('becomes a fee that can be chosen, unless it has no limit', async () => {
    await mineWithBaseFee('20')
    const provider = createProvider()
    // Follows the estimate through the conversion and the calculation that the sending of a
    // payment uses, with the first level chosen.
    const totalOf = async (encodedTx: object) => {
      const { common, gasEIP1559 } = convertFeeEstimate((await provider.estimateFee({ encodedTx })).data.data)
      const feeInfo = { common, gasEIP1559: gasEIP1559?.[0] }
      return calculateFeeForSend({ feeInfo, nativeTokenPrice: 2000 }).totalNative
    }
    // 21000 gas at 41 gwei: twice the base fee of 20 plus a tip of 1.
    expect(Number(await totalOf({ from: me, to: friend, data: '0x' }))).toBeCloseTo(21_000 * 41e-9, 6)
    await expect(totalOf({})).rejects.toThrow('Not a fee')
  })
})

// The steps build on one chain and one token, and the address called odd gets its code replaced
// halfway through. Their order therefore matters.
it('shows a transaction as each side sees it, and as pending until it is in a block', async () => {
  const provider = createProvider()
  const ask = async (request: { txid: string; accountAddress?: string }) =>
    (await provider.getAccountHistoryDetail({ networkId, ...request })).data.data
  const txid = await send({ to: friend, value: parseUnits('0.5') })
  const transfer = { from: me.toLowerCase(), to: friend, amount: '500000000000000000', token: '' }

  const sent = await ask({ txid, accountAddress: me })
  expect(sent.data).toMatchObject({
    status: '1',
    label: 'Send',
    value: '0.5',
    sends: [transfer],
    receives: [],
  })
  expect(sent.tokens).toMatchObject({ '': { info: { symbol: 'ETH' } } })
  const receipt = await node.getTransactionReceipt(txid)
  // The receipt has the fee in the smallest unit. The expected text is in coins, without the zeros
  // at its end.
  expect(sent.data.gasFee).toBe((Number(receipt?.fee) / 1e18).toFixed(18).replace(/0+$/, ''))
  const received = await ask({ txid, accountAddress: friend })
  expect(received.data).toMatchObject({ label: 'Receive', sends: [], receives: [transfer] })

  // Sent to oneself, the same move counts on both sides, and the label settles for "Send". No
  // account is named in the request here.
  const toSelf = await send({ to: me, value: 1 })
  expect((await ask({ txid: toSelf })).data).toMatchObject({ label: 'Send', sends: [{}], receives: [{}] })
  const call = await send({ to: token, data: transferData })
  const tokenMove = { token, from: me.toLowerCase(), to: friend, amount: '1' }
  // The recipient shown is the friend who gets the tokens, not the contract that was called.
  expect(await ask({ txid: call })).toMatchObject({
    data: { label: 'Send', to: friend, sends: [tokenMove] },
    tokens: { [token]: { info: { symbol: 'TUSD' } } },
  })
  const odd = '0x6666666666666666666666666666666666666666'
  await node.send('anvil_setCode', [odd, oddTokens.feeTaking])
  const taxed = await send({
    to: odd,
    data: new Interface(erc20.abi).encodeFunctionData('transfer', [friend, 9]),
  })
  // The token splits the 9 units into moves of 1 and 8, and both leave the sender.
  expect((await ask({ txid: taxed })).data).toMatchObject({
    to: friend,
    sends: [{ amount: '1' }, { amount: '8' }],
  })
  await node.send('anvil_setCode', [odd, oddTokens.refusing])
  const refused = await send({ to: odd, data: transferData })
  // Nothing was moved, so the call must not be labelled as a sending just because its data asks
  // for one.
  expect((await ask({ txid: refused })).data).toMatchObject({
    label: 'Contract Interaction',
    to: odd,
    sends: [],
  })
  // The fixed gas limit keeps ethers from estimating first. The estimate would fail, and no
  // transaction would get into a block.
  const failed = await send({ to: broken, data: '0x01', gasLimit: 50_000 })
  expect((await ask({ txid: failed })).data).toMatchObject({ status: '0' })

  const unknown = `0x${'1'.repeat(64)}`
  // Nothing is known but the id, so the result has no label, no fee and no moves that could be
  // taken for facts.
  expect(await ask({ txid: unknown })).toEqual({ data: { tx: unknown, status: '2' } })
})

describe('what a call has moved', () => {
  const shop = '0x5555555555555555555555555555555555555555'
  const liar = '0x6666666666666666666666666666666666666667'
  const coins = parseUnits('0.01')
  // The gas limit is fixed for each trade, so that sending doesn't depend on an estimate.
  const trade = { to: shop, data: '0x01', gasLimit: 300_000 }
  const ask = async (txid: string, withBalanceChanges = true) => {
    const query = { networkId, txid, accountAddress: me, withBalanceChanges }
    const {
      sends = [],
      receives = [],
      label,
    } = (await createProvider().getAccountHistoryDetail(query)).data.data.data
    // A coin has an empty token, and trim removes the space it leaves: 7 coin units are "7", 25 of
    // a token are "25 0x…".
    const write = (moves: typeof sends) => moves.map((move) => `${String(move.amount)} ${move.token}`.trim())
    return { label, sends: write(sends), receives: write(receives) }
  }
  const openShop = async (goods: Parameters<typeof createShopCode>[0]) => {
    await node.send('anvil_setCode', [shop, createShopCode(goods)])
    // The shop needs coins of its own for the cases in which it pays some out.
    await node.send('anvil_setBalance', [shop, toQuantity(parseUnits('9'))])
  }
  // The arguments of transfer and approve have the same types, so one helper serves both.
  const call = (name: string) => ({
    to: token,
    data: new Interface(erc20.abi).encodeFunctionData(name, [shop, 25]),
  })

  it('is told by the balances', async () => {
    // Stocks the shop with the 25 units that it gives away in the trade.
    await send(call('transfer'))
    await openShop({ gives: { token, units: 25n } })
    expect(await ask(await send({ ...trade, value: 7 }))).toEqual({
      label: 'Contract Interaction',
      sends: ['7'],
      receives: [`25 ${token}`],
    })
    // Without the allowance the shop couldn't take the tokens from the account.
    await send(call('approve'))
    await openShop({ takes: { token, units: 25n }, coins })
    expect(await ask(await send(trade))).toEqual({
      label: 'Contract Interaction',
      sends: [`25 ${token}`],
      receives: [String(coins)],
    })
  })

  it('isn’t what a contract claims, unless the user has added it', async () => {
    await node.send('anvil_setCode', [liar, oddTokens.lying])
    await openShop({ gives: { token: liar, units: 25n } })
    const txid = await send(trade)
    // The claimed move is missing from the result as long as the account's owner hasn't added the
    // token.
    expect((await ask(txid)).sends).toEqual([])
    added = [liar]
    // The same transaction is asked about again, so the answer depends on the list of added tokens
    // at that moment.
    expect((await ask(txid)).sends).toEqual([`25 ${liar}`])
  })

  it('settles also where a contract’s name never ends, and not while the node is silent', async () => {
    await openShop({ gives: { token, units: 25n }, coins })
    const txid = await send(trade)
    const endless = vi.spyOn(EvmApiProvider.prototype, 'getChainTokensFromRpc')
    // Rejects once only. A reply that is too long will be so the next time, too, and the coins
    // received must be shown regardless.
    endless.mockRejectedValueOnce(new Error('The reply is longer than 33554432 bytes'))
    expect(await ask(txid)).toMatchObject({ receives: [String(coins)] })
    endless.mockRejectedValueOnce(new Error('No reply within 30000 ms'))
    const silent = vi.spyOn(EvmApiProvider.prototype, 'listAccountTokenFromRpc')
    // Both ways to the token fail by silence this time. That can pass, so the question is rejected
    // instead of settled with moves missing.
    silent.mockRejectedValueOnce(new Error('No reply within 30000 ms'))
    await expect(ask(txid)).rejects.toThrow('No reply')
    vi.restoreAllMocks()
  })

  it('has no coins that somebody else may have paid in the same block', async () => {
    await openShop({ coins })
    const payer = await node.getSigner(1)
    // With automatic mining off, both payments wait and then share one block. Balances are known
    // by the block, so the coins of the shop can't be told from the 5 units of the other payer.
    await node.send('evm_setAutomine', [false])
    const { hash } = await signer.sendTransaction(trade)
    await payer.sendTransaction({ to: me, value: 5 })
    await node.send('evm_mine', [])
    // The chain is shared, and later tests rely on their transactions being mined at once.
    await node.send('evm_setAutomine', [true])
    expect((await ask(hash)).receives).toEqual([])
  })

  it('is asked for again while the node can’t tell, and never while somebody waits for the receipt', async () => {
    await openShop({ coins })
    const txid = await send(trade)
    // Affects single calls, not batches, so the transaction and its receipt are still read from
    // the chain while balances come back as zero.
    const balances = vi.spyOn(JsonRPCRequest.prototype, 'call').mockResolvedValue('0x0')
    expect((await ask(txid, false)).receives).toEqual([])
    // Without withBalanceChanges the balances aren't even requested, so nobody has to wait for
    // them.
    expect(balances).not.toHaveBeenCalled()
    expect((await ask(txid)).receives).toEqual([])
    balances.mockRestore()
    // The empty result from before wasn't kept: with the node answering again, the coins appear.
    expect((await ask(txid)).receives).toEqual([String(coins)])
  })
})

// Two units of gas at 0xd4e4ff3fc00 cost 0.00002926 coins. The part for the other chain,
// 0x12309ce54000, is 0.00002, which makes 0.00004926. Null and unreadable text count as no such
// part.
it.each([
  ['adds what a rollup paid to the chain below it', '0x12309ce54000', '0.00004926'],
  ['has the fee where no such part is told', null, '0.00002926'],
  ['is read although that part is nonsense', 'soon', '0.00002926'],
])('a transaction in a block %s', async (_case, l1Fee, gasFee) => {
  class Rollup extends JsonRPCRequest {
    /**
     * The transaction and its receipt are expected from one batch, in this order.
     */
    override async batchCall() {
      const receipt = { status: '0x1', gasUsed: '0x2', effectiveGasPrice: '0xd4e4ff3fc00', l1Fee }
      return [{ from: me, to: friend, value: '0x1', input: '0x' }, receipt]
    }
  }
  const client = new Rollup(chain.url)
  const readChanges = async () => new Map<string, bigint>()
  const nativeToken = { ...localtest, address: '', isNative: true, riskLevel: 0, networkId }
  const tx = await readHistoryTx({ client, txid: '0x1', nativeToken, isKnownToken: () => false, readChanges })
  expect(tx?.gasFee).toBe(gasFee)
})
