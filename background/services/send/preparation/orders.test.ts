import * as solSystem from '@solana-program/system'
import * as solToken from '@solana-program/token'
import { actionCreators, createTransaction } from '@near-js/transactions'
import { Transaction } from '@mysten/sui/transactions'
import { ed25519 } from '@noble/curves/ed25519.js'
import { bech32 } from '@scure/base'
import { createNoopSigner, getAddressDecoder } from '@solana/kit'
import type { Address, Instruction } from '@solana/kit'
import { id } from 'ethers'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import { createTestBackground } from '@background/testing/createTestBackground'
import { Vault as AdaVault } from '@chains/ada/Vault'
import { writeCfxAddress } from '@chains/cfx/addresses/cfxAddress'
import { readPublicKey } from '@chains/near/core/publicKey'
import { serializeTransaction } from '@chains/near/transactions/encodedTx'
import { ClientSol } from '@chains/sol/client/ClientSol'
import { buildTx } from '@chains/sol/transactions/buildTx'
import { VaultNodeBase as SuiNodeBase } from '@chains/sui/VaultNodeBase'
import { suiDialect } from '@chains/sui/SuiDialect'
import { writeAddressForms } from '@chains/ton/addresses/tonAddress'
import { writeBagOfCellsText } from '@chains/ton/cells/bagOfCells'
import { CellBuilder } from '@chains/ton/cells/CellBuilder'
import { ClientTon } from '@chains/ton/client/ClientTon'
import { encodeJettonPayload } from '@chains/ton/messages/encodeJettonPayload'
import { createDeviceVault } from '@chains/testing/createDeviceVault'
import { toBase58Address } from '@chains/tron/addresses/tronAddress'
import { buildContract } from '@chains/tron/core/rawData'
import { writeEncodedTx } from '@chains/tron/transactions/encodedTx'
import { vaultFactory } from '@chains/vaultFactory'
import { EProtocolOfExchange } from '@shared/enums/swap'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import * as building from '../../swap/buildSwapEncodedTx'
import { decodeOrder } from './decodeOrder'

const { backgroundApi } = createTestBackground()
beforeEach(() => {
  // No server tells anything: what the device knows has to do.
  vi.spyOn(backgroundApi.serviceToken, 'fetchTokensDetails').mockResolvedValue([])
})
afterEach(() => void vi.restoreAllMocks())

type Token = [address: string, symbol: string]

/** What the page names beside the order for 5 of what is sold, or that the order is refused. */
async function judge({
  network,
  owner,
  tokens,
  sold: [soldAddress, soldSymbol],
  bought: [boughtAddress, boughtSymbol],
  encodedTx,
}: {
  network: ServerNetwork
  owner: string
  tokens: Token[]
  sold: Token
  bought: Token
  encodedTx: unknown
}): Promise<'refused' | string[]> {
  const { id: networkId } = network
  const known = tokens.map(([address, symbol]) => ({
    address,
    symbol,
    name: symbol,
    decimals: 0,
    isNative: false,
  }))
  await backgroundApi.simpleDb.localTokens.updateTokens({ networkId, tokens: known })
  const { accounts } = await backgroundApi.serviceAccount.addWatchingAccount({ input: owner, networkId })
  const account = { accountId: accounts[0]?.id ?? '', networkId }
  const vault = await vaultFactory.getVault(account)
  const address = await vault.getAccountAddress()
  const side = (contractAddress: string, symbol: string) => ({
    amount: '5',
    token: createSwapToken({ networkId, contractAddress, symbol, decimals: 0 }),
    accountInfo: account,
  })
  const swapInfo = {
    protocol: EProtocolOfExchange.SWAP,
    sender: side(soldAddress, soldSymbol),
    receiver: side(boughtAddress, boughtSymbol),
    accountAddress: address,
    receivingAddress: address,
    swapBuildResData: { result: { info: { provider: 'a', providerName: 'A' } } },
  }
  const unsignedTx = { encodedTx, swapInfo }
  if (await vault.takesUnordered({ unsignedTx })) return 'refused'
  const { actions, txDisplay } = await decodeOrder({ vault, unsignedTx })
  const beside = actions.filter(({ assetTransfer }) => !assetTransfer?.isInternalSwap)
  const named = beside.flatMap(({ assetTransfer, tokenApprove }) => [
    ...(assetTransfer?.sends ?? []).map(({ amount, symbol }) => `${amount} ${symbol}`),
    ...(tokenApprove ? [`leave for ${tokenApprove.amount} ${tokenApprove.symbol}`] : []),
  ])
  // Where nobody can try it out, a bridge is asked about for what is named or can't be read, and for nothing else.
  const toTokenInfo = { ...swapInfo.receiver.token, networkId: 'evm--1' }
  const quote = {
    info: { provider: 'a', providerName: 'A' },
    fromTokenInfo: swapInfo.sender.token,
    toTokenInfo,
  }
  const result = { ...quote, fromAmount: '5', toAmount: '5' }
  vi.spyOn(building, 'buildSwapEncodedTx').mockResolvedValue(encodedTx)
  const { accountId } = account
  const reviewed = { accountId, quote: result, receivingAddress: address, slippage: 0.5 }
  const { isAsReviewed } = await backgroundApi.serviceSwap.checkBuiltSwap({
    ...reviewed,
    buildResult: { result },
  })
  expect(isAsReviewed).toBe(named.length === 0 && !txDisplay?.alerts?.length)

  const calls = (txDisplay?.alerts ?? []).flatMap(
    (text) => /all you have of a token: (\w+)/.exec(text)?.[1] ?? [],
  )
  return [...named, ...calls.map((symbol) => `perhaps all ${symbol}`)]
}

const addressOf = (seed: number) =>
  getAddressDecoder().decode(ed25519.getPublicKey(new Uint8Array(32).fill(seed)))
const [owner, thief, helper, temporary, dollar, gold, exchange, art, stake] = Array.from(
  { length: 9 },
  (_, index) => addressOf(index + 1),
) as [Address, Address, Address, Address, Address, Address, Address, Address, Address]

const wrapped = 'So11111111111111111111111111111111111111112' as Address
const tokenProgram = solToken.TOKEN_PROGRAM_ADDRESS
const [me, temporaryKey] = [owner, temporary].map((address) => createNoopSigner(address)) as [
  ReturnType<typeof createNoopSigner>,
  ReturnType<typeof createNoopSigner>,
]
const findPlace = async (mint: Address) =>
  (await solToken.findAssociatedTokenPda({ owner, mint, tokenProgram }))[0]
const [dollars, golds, coins, arts, ofProgram] = await Promise.all([
  findPlace(dollar),
  findPlace(gold),
  findPlace(wrapped),
  findPlace(art),
  findPlace(exchange),
])
const mints = new Map<string, Address>([
  [dollars, dollar],
  [golds, gold],
  [coins, wrapped],
  [arts, art],
])
const swap: Instruction = { programAddress: exchange, accounts: [], data: Uint8Array.of(1) }
const open = solToken.getCreateAssociatedTokenIdempotentInstruction({
  payer: me,
  ata: coins,
  owner,
  mint: wrapped,
  tokenProgram,
})
const close = (destination: Address, account = coins) =>
  solToken.getCloseAccountInstruction({ account, destination, owner: me })
const approve = (delegate: Address, amount: bigint, source = dollars) =>
  solToken.getApproveInstruction({ source, delegate, owner: me, amount })
const give = (owned: Address) =>
  solToken.getSetAuthorityInstruction({
    owned,
    owner: me,
    authorityType: solToken.AuthorityType.AccountOwner,
    newAuthority: thief,
  })
const pay = (source: Address, amount = 1n) =>
  solToken.getTransferInstruction({ source, destination: thief, authority: me, amount })
const send = (source: Address, mint: Address, amount = 1n) =>
  solToken.getTransferCheckedInstruction({
    source,
    mint,
    destination: thief,
    authority: me,
    amount,
    decimals: mint === art ? 0 : 1,
  })
const paySol = (destination: Address, amount: bigint) =>
  solSystem.getTransferSolInstruction({ source: me, destination, amount: amount * 10n ** 9n })
const create = (lamports: bigint) =>
  solSystem.getCreateAccountInstruction({
    payer: me,
    newAccount: temporaryKey,
    lamports,
    space: 165,
    programAddress: tokenProgram,
  })
const withdrawStake = (recipient: Address): Instruction => ({
  programAddress: 'Stake11111111111111111111111111111111111111' as Address,
  accounts: [stake, recipient, helper, gold, owner].map((address) => ({
    address,
    role: address === owner ? 3 : 1,
  })),
  // 2 SOL.
  data: Uint8Array.of(4, 0, 0, 0, 0, 0x94, 0x35, 0x77, 0, 0, 0, 0),
})
const sol: Token = ['', 'SOL']

it.each<[what: string, sold: Token, instructions: Instruction[], expected: 'refused' | string[]]>([
  ['coins wrapped on the way', sol, [open, paySol(coins, 5n), swap, close(owner)], []],
  [
    'an account for one swap',
    sol,
    [create(5_000_000_100n), swap, give(temporary), close(helper, temporary)],
    [],
  ],
  ['leave for a program', [dollar, 'USD'], [approve(ofProgram, 50n), swap], []],
  [
    'leave for a key that signs along',
    [dollar, 'USD'],
    [approve(helper, 50n), { ...swap, accounts: [{ address: helper, role: 2 }] }],
    [],
  ],
  [
    'a fee out of what is bought',
    [dollar, 'USD'],
    [pay(dollars, 50n), swap, send(golds, gold)],
    ['0.1 GOLD'],
  ],
  ['what is bought, for somebody else', [dollar, 'USD'], [swap, close(helper)], ['3 SOL']],
  ['a stake that comes back', sol, [withdrawStake(owner), swap], []],
  ['more than is sold', [dollar, 'USD'], [pay(dollars, 70n), swap], ['2 USD']],
  ['another token', sol, [swap, pay(dollars, 990n)], ['99 USD']],
  ['another token of the same name', [exchange, 'USD'], [swap, pay(dollars, 50n)], ['5 USD']],
  ['coins', [dollar, 'USD'], [swap, paySol(thief, 9n)], ['9 SOL']],
  ['coins in a new account', [dollar, 'USD'], [swap, create(9_000_000_100n)], ['9 SOL']],
  ['leave for another token', sol, [swap, approve(ofProgram, 10n)], ['leave for 1 USD']],
  ['what a stake holds', sol, [paySol(exchange, 5n), withdrawStake(thief)], ['2 SOL']],
  [
    'the account',
    sol,
    [swap, solSystem.getAssignInstruction({ account: me, programAddress: thief })],
    'refused',
  ],
  ['an account for tokens', [dollar, 'USD'], [swap, give(dollars)], 'refused'],
  ['leave for a person', [dollar, 'USD'], [swap, approve(thief, 50n)], 'refused'],
  ['an NFT', sol, [swap, send(arts, art)], 'refused'],
  ['an NFT that isn’t named', sol, [swap, pay(arts)], 'refused'],
])('Solana: %s', async (_what, sold, instructions, expected) => {
  const accountOf = (address: string) => {
    const mint = mints.get(address)
    if (mint) return { type: 'account', mint, owner }
    return [...mints.values()].some((known) => known === address)
      ? { type: 'mint', decimals: address === art ? 0 : 1 }
      : undefined
  }
  vi.spyOn(ClientSol.prototype, 'getAccountInfo').mockImplementation(async ({ address }) => {
    const token = accountOf(address)
    return token && { owner: tokenProgram, isProgram: false, lamports: 3_000_000_000n, token }
  })
  vi.spyOn(backgroundApi.serviceAccountProfile, 'sendProxyRequest').mockResolvedValue([100])
  const lifetime = { recentBlockhash: owner, lastValidBlockHeight: 1 }
  const encodedTx = buildTx({ payer: owner, instructions, computeUnitLimit: 1000, lifetime })
  const tokens: Token[] = [
    [dollar, 'USD'],
    [gold, 'GOLD'],
    [art, 'ART'],
  ]
  const network = presetNetworksMap.sol
  const found = await judge({ network, owner, tokens, sold, bought: [gold, 'GOLD'], encodedTx })
  expect(found).toEqual(expected)
})

const key = readPublicKey('01'.repeat(32))
const call = (name: string, args: object = {}, deposit = 1n) =>
  actionCreators.functionCall(name, args, 1n, deposit)
const near: Token = ['', 'NEAR']
const usdt: Token = ['usdt.near', 'USDT']
const [wrap, takeWrapped] = [
  call('near_deposit', {}, 5n * 10n ** 24n),
  call('ft_transfer_call', { receiver_id: 'exchange.near', amount: `5${'0'.repeat(24)}` }),
]
const take = (amount: string) => call('ft_transfer_call', { receiver_id: 'exchange.near', amount })

it.each<
  [
    what: string,
    sold: Token,
    contract: string,
    actions: ReturnType<typeof call>[],
    expected: 'refused' | string[],
  ]
>([
  ['coins, wrapped on the way', near, 'wrap.near', [wrap, takeWrapped], []],
  ['a token', usdt, 'usdt.near', [call('storage_deposit'), take('5')], []],
  ['coins to a bridge', near, 'bridge.near', [actionCreators.transfer(5n * 10n ** 24n)], []],
  ['wrapped coins that were there', near, 'wrap.near', [takeWrapped], [`5${'0'.repeat(24)} wNEAR`]],
  ['more than is sold', usdt, 'usdt.near', [take('9')], ['4 USDT']],
  ['another token', near, 'usdt.near', [take('9')], ['9 USDT']],
  ['another token by its own way out', near, 'usdt.near', [call('withdraw')], ['perhaps all USDT']],
  ['a new key', near, 'ann.near', [actionCreators.addKey(key, actionCreators.fullAccessKey())], 'refused'],
  ['an NFT', near, 'art.near', [call('nft_transfer')], 'refused'],
  ['leave for NFTs', near, 'art.near', [call('nft_approve')], 'refused'],
])('NEAR: %s', async (_what, sold, contract, actions, expected) => {
  const transaction = createTransaction('ann.near', key, contract, 0n, actions, new Uint8Array(32))
  const found = await judge({
    network: presetNetworksMap.near,
    owner: 'ann.near',
    tokens: [usdt, ['wrap.near', 'wNEAR']],
    sold,
    bought: ['gold.near', 'GOLD'],
    encodedTx: serializeTransaction(transaction),
  })
  expect(found).toEqual(expected)
})

const tonAddress = (seed: number) =>
  writeAddressForms({ workchain: 0, hash: new Uint8Array(32).fill(seed) }).bounceAddress
const [tonOwner, usdWallet] = [tonAddress(1), tonAddress(2)]
const ton: Token = ['', 'TON']
const usd: Token = [tonAddress(3), 'USD']
/** A number of the operation, one of the question, and an amount, by TEP-62 and TEP-74. */
const operate = (operation: number) =>
  writeBagOfCellsText(new CellBuilder().storeUint(operation, 32).storeUint(0, 64).storeCoins(7n).build())
const payJettons = (tokenAmount: string, forwardAmount?: string) =>
  encodeJettonPayload({
    tokenAmount,
    toAddress: tonAddress(4),
    responseAddress: tonOwner,
    ...(forwardAmount && { forwardAmount, forwardPayload: operate(0x25938561) }),
  })

it.each<
  [what: string, sold: Token, payload: string | undefined, amount: string, expected: 'refused' | string[]]
>([
  ['coins', ton, undefined, '5', []],
  ['a jetton', usd, payJettons('5'), '0', []],
  ['coins to a pool', ton, operate(0xea06185d), '5', []],
  ['a jetton to a pool', usd, payJettons('5', '1'), '0', []],
  ['more than is sold', usd, payJettons('9'), '0', ['4 USD']],
  ['another jetton', ton, payJettons('9'), '0', ['9 USD']],
  ['another jetton that ends for it', ton, operate(0x595f07bc), '0', ['7 USD']],
  ['an NFT', ton, operate(0x5fcc3d14), '0', 'refused'],
  ['an NFT that is to sell itself', ton, operate(0x487a8e81), '5', 'refused'],
])('TON: %s', async (_what, sold, payload, amount, expected) => {
  const isOfNFT = payload === operate(0x487a8e81)
  vi.spyOn(ClientTon.prototype, 'getNftOwner').mockResolvedValue(isOfNFT ? tonOwner : tonAddress(4))
  vi.spyOn(ClientTon.prototype, 'findJetton').mockResolvedValue({ master: usd[0], isProven: true })
  const messages = [{ address: usdWallet, amount: `${amount}000000000`, payload }]
  const found = await judge({
    network: presetNetworksMap.ton,
    owner: tonOwner,
    tokens: [usd],
    sold,
    bought: [tonAddress(5), 'GOLD'],
    encodedTx: { from: tonOwner, messages, sequenceNo: 0 },
  })
  expect(found).toEqual(expected)
})

const hexOf = (digit: string) => digit.padStart(40, '8')
const chains = [
  {
    network: presetNetworksMap.trx,
    owner: toBase58Address(`41${'1'.repeat(40)}`),
    write: (digit: string) => toBase58Address(`41${hexOf(digit)}`),
    buildTx: (contract: string, data: string) => {
      const call = { owner_address: `41${hexOf('1')}`, contract_address: `41${hexOf(contract)}`, data }
      return writeEncodedTx({ contract: [buildContract('TriggerSmartContract', call)] })
    },
  },
  {
    network: presetNetworksMap.cfx,
    owner: writeCfxAddress({ hex: `0x${'1'.repeat(40)}`, chainId: '1029' }),
    write: (digit: string) => writeCfxAddress({ hex: `0x${hexOf(digit)}`, chainId: '1029' }),
    buildTx: (contract: string, data: string) => {
      const to = writeCfxAddress({ hex: `0x${hexOf(contract)}`, chainId: '1029' })
      return { to: to.replace(':', ':TYPE.CONTRACT:').toUpperCase(), data: `0x${data}` }
    },
  },
]

it.each<[what: string, sold: string, contract: string, call: string, expected: 'refused' | string[]]>([
  ['coins by an exchange', '', 'd', 'swap(uint256)', []],
  ['coins for shares of them', '', 'b', 'deposit()', []],
  ['coins by a pool whose shares the account has', '', 'c', 'swap(uint256)', ['perhaps all SHARE']],
  ['a token by an exchange', 'a', 'd', 'swap(uint256)', []],
  // Conflux shows all that is paid in place of the order.
  ['more than is sold', 'a', 'a', 'transfer(address,uint256)', [expect.stringMatching(/^[49] USD$/)]],
  ['another token', '', 'a', 'transfer(address,uint256)', ['9 USD']],
  ['another token by a name of its own', '', 'c', 'giveAll(address)', ['perhaps all SHARE']],
  ['leave to take', 'a', 'a', 'approve(address,uint256)', 'refused'],
  ['leave to take all', 'a', 'a', 'authorizeOperator(address)', 'refused'],
  ['an NFT', '', 'd', 'safeTransferFrom(address,address,uint256)', 'refused'],
  ['all NFTs', '', 'd', 'setApprovalForAll(address,bool)', 'refused'],
])('Tron and Conflux: %s', async (_what, sold, contract, name, expected) => {
  const data = id(name).slice(2, 10) + hexOf('2').padStart(64, '0') + '9'.padStart(64, '0')
  for (const { network, owner: person, write, buildTx } of chains) {
    const tokens = [['a', 'USD'] as const, ['b', 'GOLD'] as const, ['c', 'SHARE'] as const]
    const found = await judge({
      network,
      owner: person,
      tokens: tokens.map(([digit, symbol]) => [write(digit), symbol]),
      sold: sold ? [write(sold), 'USD'] : ['', network.symbol],
      bought: [write('b'), 'GOLD'],
      encodedTx: buildTx(contract, data),
    })
    expect([network.name, found]).toEqual([network.name, expected])
  }
})

const suiId = (digit: string) => `0x${digit.repeat(64)}`
const [suiOwner, suiThief, usdCoin, picture] = ['1', '2', '3', '4'].map(suiId) as [
  string,
  string,
  string,
  string,
]
const refOf = (objectId: string) => ({ objectId, version: '1', digest: '1'.repeat(32) })

it.each<[what: string, write: (tx: Transaction) => unknown, expected: 'refused' | string[]]>([
  ['nothing else', () => {}, []],
  ['a part of a coin', (tx) => tx.transferObjects([tx.splitCoins(tx.gas, [8e9])], suiThief), ['3 SUI']],
  [
    'a part whose amount a call may have changed',
    (tx) => {
      const [changed] = tx.splitCoins(tx.gas, [8e9])
      tx.moveCall({ target: `${suiId('c')}::pool::fill`, arguments: [changed] })
      tx.transferObjects([changed], suiThief)
    },
    [],
  ],
  ['a whole coin', (tx) => tx.transferObjects([tx.objectRef(refOf(usdCoin))], suiThief), ['70 USD']],
  ['an NFT for itself', (tx) => tx.transferObjects([tx.objectRef(refOf(picture))], suiOwner), []],
  ['an NFT', (tx) => tx.transferObjects([tx.objectRef(refOf(picture))], suiThief), 'refused'],
  ['all coins', (tx) => tx.transferObjects([tx.gas], suiThief), 'refused'],
  [
    'an NFT by a call',
    (tx) =>
      tx.moveCall({
        target: '0x2::transfer::public_transfer',
        arguments: [tx.objectRef(refOf(picture)), tx.pure.address(suiThief)],
      }),
    'refused',
  ],
])('Sui: %s', async (_what, write, expected) => {
  const coinType = `${suiId('a')}::usd::USD`
  const client = {
    getObject: async ({ id: objectId }: { id: string }) => ({
      data: { type: objectId === usdCoin ? `0x2::coin::Coin<${coinType}>` : `${suiId('b')}::art::Art` },
    }),
    getCoins: async () => ({
      data: [{ ...refOf(usdCoin), coinObjectId: usdCoin, balance: '70' }],
      hasNextPage: false,
    }),
    getCoinMetadata: async () => null,
  }
  vi.spyOn(SuiNodeBase.prototype, 'getClient').mockReturnValue(Object.create(client))
  const tx = new Transaction()
  tx.setSender(suiOwner)
  const [sold] = tx.splitCoins(tx.gas, [5e9])
  const [bought] = tx.moveCall({ target: `${suiId('c')}::pool::swap`, arguments: [sold] })
  tx.transferObjects([bought], suiOwner)
  write(tx)
  const found = await judge({
    network: presetNetworksMap.sui,
    owner: suiOwner,
    tokens: [[coinType, 'USD']],
    sold: ['', 'SUI'],
    bought: [`${suiId('d')}::gold::GOLD`, 'GOLD'],
    encodedTx: { rawTx: suiDialect.writeTransaction(tx), sender: suiOwner },
  })
  expect(found).toEqual(expected)
})

it('takes an order on Cardano for one, also where a person gets a fee', async () => {
  const write = (type: number, seed: number) =>
    bech32.encode('addr', bech32.toWords(Uint8Array.of(type, ...new Uint8Array(28).fill(seed))), false)
  const [address, person, script] = [write(0x61, 1), write(0x61, 2), write(0x71, 3)]
  const vault = createDeviceVault({
    Vault: AdaVault,
    network: presetNetworksMap.ada,
    account: { path: 'm', address },
    answers: {},
    services: { serviceToken: backgroundApi.serviceToken },
  })
  const findPayee = (...addresses: string[]) => {
    const outputs = addresses.map((payee) => ({ address: payee, amount: '5', assets: [] }))
    const inputs = [{ amount: String(5 * addresses.length), assets: [] }]
    return vault.findOnlyPayee({ inputs, outputs, tx: { body: '' }, fee: '0' })
  }
  expect([await findPayee(person), await findPayee(person, script)]).toEqual([person, undefined])
})

it('tries a swap on Sui out, but for one that takes more than coins along', async () => {
  const { accounts } = await backgroundApi.serviceAccount.addWatchingAccount({
    input: suiOwner,
    networkId: presetNetworksMap.sui.id,
  })
  const vault = await vaultFactory.getVault({
    accountId: accounts[0]?.id ?? '',
    networkId: presetNetworksMap.sui.id,
  })
  const [coinType, gold] = [`${suiId('a')}::usd::USD`, `${suiId('d')}::gold::GOLD`]
  const change = (address: string, type: string, amount: string) => ({
    owner: { AddressOwner: address },
    coinType: type,
    amount,
  })
  const client = {
    getObject: async ({ id: objectId }: { id: string }) => ({
      data: { type: objectId === usdCoin ? `0x2::coin::Coin<${coinType}>` : `${suiId('b')}::art::Art` },
    }),
    dryRunTransactionBlock: async () => ({
      effects: {
        status: { status: 'success' },
        gasUsed: { computationCost: '7', storageCost: '5', storageRebate: '2' },
      },
      balanceChanges: [
        change(suiOwner, '0x2::sui::SUI', '-5010'),
        change(suiOwner, coinType, '-70'),
        change(suiOwner, gold, '9'),
        change(suiThief, coinType, '70'),
      ],
    }),
  }
  vi.spyOn(SuiNodeBase.prototype, 'getClient').mockReturnValue(Object.create(client))
  const tryOut = (thing: string) => {
    const tx = new Transaction()
    tx.setSender(suiOwner)
    tx.setGasPrice(1)
    tx.setGasBudget(9)
    tx.setGasPayment([refOf(suiId('9'))])
    tx.moveCall({ target: `${suiId('c')}::pool::swap`, arguments: [tx.objectRef(refOf(thing))] })
    return vault.tryOrder({
      encodedTx: { rawTx: suiDialect.writeTransaction(tx), sender: suiOwner },
      holdings: ['', gold].map((token) => ({ token, owner: suiOwner })),
      traded: ['', gold],
    })
  }
  expect(await tryOut(usdCoin)).toEqual([
    { owner: suiOwner, token: '', units: -5000n },
    { owner: suiOwner, token: coinType, units: -70n },
    { owner: suiOwner, token: gold, units: 9n },
  ])
  expect(await tryOut(picture)).toBeUndefined()
})
