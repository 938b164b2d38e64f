/*
 * Runs the wallet server against a real anvil node and compares its answers with what was just
 * done on the chain. Transactions mostly go to the node directly, through `deploy`, `run` and the
 * wallets, while questions go to the server through `ask`, so it has to find things out by itself.
 * Node, server and funder are shared, and the chain keeps growing from test to test; tests that
 * look at an account therefore take a new random one. Its first `fetchAccount` gives it coins,
 * which it needs before it can pay for gas.
 */
import { spawn } from 'node:child_process'
import type { ChildProcess } from 'node:child_process'
import {
  AbiCoder,
  Contract,
  ContractFactory,
  JsonRpcProvider,
  MaxUint256,
  NonceManager,
  Wallet,
  formatEther,
  id,
  parseEther,
  parseUnits,
  zeroPadValue,
} from 'ethers'
import type { BaseContract, Signer } from 'ethers'
import erc1155 from '@openzeppelin/contracts/build/contracts/ERC1155PresetMinterPauser.json'
import erc20 from '@openzeppelin/contracts/build/contracts/ERC20PresetMinterPauser.json'
import erc721 from '@openzeppelin/contracts/build/contracts/ERC721PresetMinterPauserAutoId.json'
import weth from 'canonical-weth/build/contracts/WETH9.json'
import { serverCalls } from '@shared/endpoints/serverCalls'
import type { ServerCallName, ServerReply, ServerRequest } from '@shared/endpoints/serverCalls'
import type { ServerApiEnvelope } from '@shared/types/serverApiEnvelope'
import { afterAll, beforeAll, describe, expect, it } from 'vitest'
import { oddTokens } from '../../../tests/support/oddTokens'
import { waitForReceipt } from '../../../tests/support/waitForReceipt'
import { startServices } from '../../services/startServices'
import type { RunningServices } from '../../services/startServices'
import { evmChain } from './evmChain'

const networkId = 'evm--31337'
let anvil: ChildProcess
let nodeUrl: string
let node: JsonRpcProvider
let funder: Signer
let server: RunningServices

beforeAll(async () => {
  // Port 0 lets the system choose a free one, so runs side by side don't collide. The real address
  // comes only from what the node prints.
  anvil = spawn('node_modules/.bin/anvil', ['--port', '0', '--no-cors'])
  nodeUrl = await new Promise((resolve, reject) => {
    let output = ''
    // A program that can't be started prints nothing, so without this the promise would never
    // settle.
    anvil.once('error', reject)
    anvil.stdout?.on('data', (chunk) => {
      output += chunk
      const address = /Listening on ([\d.:]+)/.exec(output)?.[1]
      if (address) resolve(`http://${address}`)
    })
  })
  // ethers would otherwise answer the same question from a short-lived cache, and a read right
  // after a change could be old.
  node = new JsonRpcProvider(nodeUrl, 31337, { staticNetwork: true, cacheTimeout: -1 })
  // In milliseconds. With the default of four seconds, a wait for a block could take long.
  node.pollingInterval = 20
  // Counts on from the first nonce that it reads, so the tests can send from the node's first
  // account one after another without looking up the next one.
  funder = new NonceManager(await node.getSigner(0))
  server = startServices({ chains: [evmChain({ nodeUrl })], stateDir: '' })
})

afterAll(async () => {
  await server.stop()
  node.destroy()
  anvil.kill()
})

const send = async <Name extends ServerCallName>(name: Name, request: ServerRequest<Name>) => {
  const { method, path } = serverCalls[name]
  // Queries arrive as texts.
  const query = Object.fromEntries(Object.entries(request).map(([key, value]) => [key, String(value)]))
  const sent = method === 'GET' ? { query } : { body: JSON.parse(JSON.stringify(request)) }
  return (await server.answerCall({ method, path, ...sent })) as ServerApiEnvelope<ServerReply<Name>>
}

const ask = async <Name extends ServerCallName>(name: Name, request: ServerRequest<Name>) => {
  // For answers that should succeed: a code other than 0 becomes an error with the server's
  // message. Tests of failures use `send` and look at the code.
  const { code, message, data } = await send(name, request)
  if (code !== 0) throw new Error(message)
  return data
}

const newAccount = () => {
  const wallet = Wallet.createRandom(node)
  return { wallet, account: { networkId, accountAddress: wallet.address } }
}

/** Code that logs whatever it is called with as items that the address got, and a call with 10,000 of them. */
const describeThousands = (to: string) => {
  // They serve as ids and as amounts, so item 7 comes 7 times and item 0 not at all.
  const ids = Array.from({ length: 10_000 }, (_, index) => index)
  // A log's topics have 32 bytes, so the address is padded. Both parts lose their 0x as they go
  // into the middle of the code.
  const party = zeroPadValue(to, 32).slice(2)
  const topic = id('TransferBatch(address,address,address,uint256[],uint256[])').slice(2)
  return {
    code: `0x3660006000377f${party}600060007f${topic}366000a400`,
    logged: AbiCoder.defaultAbiCoder().encode(['uint256[]', 'uint256[]'], [ids, ids]),
  }
}

type Compiled = { abi: object[]; bytecode: string }
const deploy = async ({ abi, bytecode }: Compiled, ...args: unknown[]) => {
  const contract = await new ContractFactory(abi, bytecode, funder).deploy(...args)
  await waitForReceipt(node, contract.deploymentTransaction()?.hash ?? '')
  // In lower case, as the server writes addresses in its answers.
  return { contract, address: (await contract.getAddress()).toLowerCase() }
}
/** Calls a contract and waits until it has done it or refused. */
const run = async (contract: BaseContract, signer: Signer, name: string, ...args: unknown[]) => {
  const transaction = await contract
    .connect(signer)
    .getFunction(name)
    .send(...args)
  // `transaction.wait()` would throw for a refused transaction, and the tests need the hash of
  // such a one too.
  await waitForReceipt(node, transaction.hash)
  return transaction.hash
}

describe('the wallet server, asked about the EVM chain,', () => {
  it('gives a new address its first coins once, sends its transaction and reads it back', async () => {
    const { wallet, account } = newAccount()
    const recipient = newAccount().wallet.address.toLowerCase()
    const me = wallet.address.toLowerCase()

    // Any of these may be the first look at the address, and they arrive together. Two gifts would
    // show as a balance of 200.
    await Promise.all([
      ask('fetchAccount', account),
      ask('fetchTokenList', account),
      ask('fetchAccount', account),
    ])
    expect(await ask('fetchAccount', account)).toMatchObject({ address: me, balanceParsed: '100', nonce: 0 })

    const badges = { networkId, fromAddress: me, toAddress: recipient }
    expect(await ask('fetchAddressBadges', badges)).toMatchObject({ isContract: false, interacted: '0' })

    const encodedTx = { from: me, to: recipient, value: '0x14d1120d7b160000', data: '0x' }
    const fee = await ask('estimateFee', { ...account, encodedTx })
    expect(fee).toMatchObject({ isEIP1559: true, feeSymbol: 'Gwei', feeDecimals: 9 })
    const level = fee.gasEIP1559?.[1]
    if (!level?.gasLimit) throw new Error('No fee level')
    expect(level.gasLimit).toBe('21000')
    const most = parseUnits(level.maxFeePerGas, 'gwei')
    // What 21,000 gas costs in whole coins: at 2 gwei that is 42,000 gwei, or 0.000042. A hundred
    // times as much has to fail the check.
    const [paid, tooMuch] = [most, most * 100n].map((price) => String(Number(price * 21000n) / 1e18))
    expect(await ask('preSendTransaction', { ...account, feeAmount: paid ?? '', encodedTx })).toEqual({
      success: true,
    })
    expect(await ask('preSendTransaction', { ...account, feeAmount: tooMuch ?? '', encodedTx })).toEqual({
      success: false,
    })

    const tx = await wallet.signTransaction({
      ...encodedTx,
      type: 2,
      chainId: 31337,
      nonce: 0,
      gasLimit: level.gasLimit,
      maxFeePerGas: most,
      maxPriorityFeePerGas: parseUnits(level.maxPriorityFeePerGas, 'gwei'),
    })
    // With `disableBroadcast` the server only keeps the transaction, so its status is '2' and not
    // yet '1' as for one in a block. Sending the same one for real must give the same hash.
    const recorded = await ask('sendTransaction', { ...account, tx, disableBroadcast: true })
    expect(await ask('fetchHistoryDetail', { ...account, txid: recorded.result })).toEqual({
      data: { tx: recorded.result, status: '2' },
    })
    expect(await ask('sendTransaction', { ...account, tx })).toEqual(recorded)
    await waitForReceipt(node, recorded.result)
    // The answer got lost and the app sends once more.
    expect(await ask('sendTransaction', { ...account, tx })).toEqual(recorded)

    const { data, tokens, hasMore } = await ask('fetchHistory', { ...account, xpub: '' })
    expect(hasMore).toBe(false)
    expect(data).toMatchObject([
      { tx: recorded.result, status: '1', type: 'Send', to: recipient, value: '1.5', nonce: 0 },
      {
        status: '1',
        type: 'Receive',
        sends: [],
        receives: [{ to: me, amount: parseEther('100').toString() }],
      },
    ])
    const sent = data[0]?.sends[0]
    expect(tokens[sent?.key ?? '']?.info).toMatchObject({ symbol: 'ETH', isNative: true })
    expect(await ask('fetchHistoryDetail', { ...account, txid: recorded.result })).toMatchObject({
      data: { ...data[0], confirmations: 1 },
    })
    expect(await ask('fetchAddressBadges', badges)).toMatchObject({ interacted: '1' })
  })

  it('asks the same for sixty payments in a row, and asks back about a fee that none of them had', async () => {
    const { wallet, account } = newAccount()
    const transaction = { from: wallet.address, to: wallet.address, value: '0x0', data: '0x' }
    const estimate = async () => (await ask('estimateFee', { ...account, encodedTx: transaction })).gasEIP1559
    const isUsual = async (gwei: string) => {
      const feeAmount = formatEther(parseUnits(gwei, 'gwei') * 21_000n)
      return (await ask('preSendTransaction', { ...account, feeAmount, encodedTx: transaction })).success
    }
    await ask('fetchAccount', account)
    const pay = async (nonce: number, gwei: { most: string; tip: string }) => {
      const [maxFeePerGas, maxPriorityFeePerGas] = [gwei.most, gwei.tip].map((text) =>
        parseUnits(text, 'gwei'),
      )
      const { hash } = await wallet.sendTransaction({
        to: wallet.address,
        nonce,
        gasLimit: 21_000,
        maxFeePerGas,
        maxPriorityFeePerGas,
      })
      await waitForReceipt(node, hash)
    }
    // Each round pays by the next of the three levels, so the recent blocks hold a mix of their
    // tips. If the estimate fed on its own dearer levels, the tips would climb within the sixty
    // rounds.
    for (let nonce = 0; nonce < 60; nonce += 1) {
      const levels = (await estimate()) ?? []
      expect(levels.map((level) => level.maxPriorityFeePerGas)).toEqual(['1', '1.25', '1.3'])
      const level = levels[nonce % 3]
      await pay(nonce, { most: level?.maxFeePerGas ?? '', tip: level?.maxPriorityFeePerGas ?? '' })
    }
    // One payment far above the rest. It must neither lift the middle level nor make its own price
    // count as usual.
    await pay(60, { most: '500', tip: '500' })
    expect((await estimate())?.[1]?.maxPriorityFeePerGas).toBe('1.25')
    expect([await isUsual('2'), await isUsual('500')]).toEqual([true, false])
  })

  it('lists what an address holds, however it came, and tells its history', async () => {
    const { wallet, account } = newAccount()
    const me = wallet.address.toLowerCase()
    const spender = newAccount().wallet.address.toLowerCase()
    await ask('fetchAccount', account)
    const coin = await deploy(erc20, 'Test coin', 'TST')
    const spent = await deploy(erc20, 'Spent coin', 'GONE')
    const wrapped = await deploy(weth)
    const cards = await deploy(erc721, 'Cards', 'CRD', '')
    const items = await deploy(erc1155, '')

    // Each step waits for the one before, so the order here is that on the chain, and the history
    // must tell it backwards. `refused` sends 9 of the 2.5 coins held; its fixed gas limit spares
    // the estimate, which would fail before anything was sent.
    const steps = {
      minted: await run(coin.contract, funder, 'mint', me, parseEther('2.5')),
      got: await run(spent.contract, funder, 'mint', me, 7n),
      spent: await run(spent.contract, wallet, 'transfer', spender, 7n),
      wrapped: await run(wrapped.contract, wallet, 'deposit', { value: parseEther('3') }),
      unwrapped: await run(wrapped.contract, wallet, 'withdraw', parseEther('1')),
      approved: await run(coin.contract, wallet, 'approve', spender, 5n),
      revoked: await run(coin.contract, wallet, 'approve', spender, 0n),
      refused: await run(coin.contract, wallet, 'transfer', spender, parseEther('9'), { gasLimit: 100_000 }),
      card: await run(cards.contract, funder, 'mint', me),
      items: await run(items.contract, funder, 'mintBatch', me, [4n, 5n], [1n, 20n], '0x'),
    }

    // The spent token is asked for by its address and gets listed with 0, although nothing is left
    // of it.
    const { tokens } = await ask('fetchTokenList', {
      ...account,
      contractList: [spent.address],
    })
    const held = tokens.data.map(({ symbol, $key }) => [symbol, tokens.map[$key]?.balanceParsed])
    // The chain's coin has the first place. The rest is sorted, so the test doesn't hang on its
    // order. Of WETH 3 − 1 = 2 remain.
    expect(held.slice(1).sort()).toEqual([
      ['GONE', '0'],
      ['TST', '2.5'],
      ['WETH', '2'],
    ])
    expect(tokens.data[0]).toMatchObject({ isNative: true, address: '', $key: `${networkId}_${me}_` })

    const { data, nfts } = await ask('fetchHistory', account)
    // Puts the step's name in place of the hash and a minus before what left, so that a wrong line
    // can be read at once. The one hash that belongs to no step is the first gift.
    const told = data.map(({ tx, status, label, sends, receives }) => [
      Object.entries(steps).find(([, hash]) => hash === tx)?.[0] ?? 'funded',
      status === '1' ? label : `Failed: ${label}`,
      ...sends.map(({ token, amount }) => [token, `-${amount}`]),
      ...receives.map(({ token, amount }) => [token, amount]),
    ])
    // An empty token stands for the chain's coin. Wrapping has two sides, 3 coins out and 3 tokens
    // in, and the refused transfer is still told with the 9 that it tried to send.
    expect(told).toEqual([
      ['items', 'Receive', [items.address, '1'], [items.address, '20']],
      ['card', 'Receive', [cards.address, '1']],
      ['refused', 'Failed: Send', [coin.address, `-${parseEther('9')}`]],
      ['revoked', 'Approve'],
      ['approved', 'Approve'],
      [
        'unwrapped',
        'Contract Interaction',
        [wrapped.address, `-${parseEther('1')}`],
        ['', `${parseEther('1')}`],
      ],
      [
        'wrapped',
        'Contract Interaction',
        ['', `-${parseEther('3')}`],
        [wrapped.address, `${parseEther('3')}`],
      ],
      ['spent', 'Send', [spent.address, '-7']],
      ['got', 'Receive', [spent.address, '7']],
      ['minted', 'Receive', [coin.address, `${parseEther('2.5')}`]],
      ['funded', 'Receive', ['', `${parseEther('100')}`]],
    ])
    expect(nfts[data[1]?.receives[0]?.key ?? '']).toMatchObject({ collectionName: 'Cards', itemId: '0' })
    expect(data[4]?.tokenApprove).toMatchObject({
      token: coin.address,
      spender,
      amount: '5',
      isInfiniteAmount: false,
    })

    // The refused transfer of this very coin isn't among them.
    const ofToken = await ask('fetchHistory', { ...account, tokenAddress: coin.address })
    expect(ofToken.data.map(({ tx }) => tx)).toEqual([steps.revoked, steps.approved, steps.minted])
    // The server has no network evm--1, so that account must add nothing and mustn't spoil the
    // rest.
    const everywhere = {
      networkId: 'all--0',
      allNetworkAccounts: [account, { ...account, networkId: 'evm--1' }],
    }
    expect((await ask('fetchHistory', everywhere)).data).toEqual(data)

    const found = await ask('fetchTokenDetails', { ...account, keywords: coin.address })
    expect(found).toMatchObject([{ info: { symbol: 'TST', decimals: 18 }, balanceParsed: '2.5', price: '0' }])
    const onAll = await ask('fetchTokenDetails', { networkId: 'zodoradaz--0', keywords: coin.address })
    expect(onAll).toMatchObject([{ info: { symbol: 'TST', networkId } }])
    // Neither a plain account nor an NFT contract passes for a token, and asking for them is no
    // error.
    expect(await ask('fetchTokenDetails', { networkId, contractList: [me, cards.address] })).toEqual([])
  })

  it('tells who was paid by what was signed, and what moved by what tokens log', async () => {
    const { wallet, account } = newAccount()
    const me = wallet.address.toLowerCase()
    const friend = newAccount().wallet.address.toLowerCase()
    // The funder gets nothing from the account here. It signs the call to the lying token, which
    // logs 10 as sent by the account.
    const lookAlike = (await funder.getAddress()).toLowerCase()
    await ask('fetchAccount', account)
    // Gives a new address the code and calls `transfer` on it for 10, whatever the code then makes
    // of it. Code set this way runs no constructor.
    const callToken = async (signer: Signer, code: string, to: string) => {
      const token = newAccount().wallet.address
      await node.send('anvil_setCode', [token, code])
      await run(new Contract(token, erc20.abi), signer, 'transfer', to, 10n)
      return token
    }
    const shop = newAccount().wallet.address
    await node.send('anvil_setCode', [shop, '0x00'])
    await run(new Contract(shop, ['function buy() payable']), wallet, 'buy', { value: 1n })
    const coin = await callToken(wallet, oddTokens.feeTaking, friend)
    await callToken(wallet, oddTokens.refusing, friend)
    await callToken(funder, oddTokens.lying, me)

    const { data } = await ask('fetchHistory', account)
    const told = data.map(({ label, from, to, sends }) => [
      label,
      from,
      to,
      sends.map(({ amount }) => amount),
    ])
    // The newest three, the lying token first. The refusing one moved nothing, so no amount is
    // told; the one that takes a fee logs two parts, 1 and 9, of the 10.
    expect(told.slice(0, 3)).toEqual([
      ['Contract Interaction', lookAlike, me, ['10']],
      ['Contract Interaction', me, expect.not.stringMatching(friend), []],
      ['Send', me, friend, ['1', '9']],
    ])
    const hasPaid = async (toAddress: string) =>
      (await ask('fetchAddressBadges', { networkId, fromAddress: me, toAddress })).interacted
    // Only the friend counts: the shop took its coin through a method, the token was merely
    // called, and the look-alike got nothing that the account signed.
    expect(await Promise.all([friend, lookAlike, coin, shop].map(hasPaid))).toEqual(['1', '0', '0', '0'])
  })

  // Anybody can put such a token into anybody's list.
  it.each([
    ['a name that is no text', [32n, 2n, 0xfffen << 240n]],
    ['more decimals than any real token', [255n, 0n, 0n]],
  ])('lists the other tokens beside one with %s', async (_case, words) => {
    const { wallet, account } = newAccount()
    const { contract, address } = await deploy(erc20, 'Test coin', 'TST')
    // The mint has to come first: its log ties the token to the account, and the code set below
    // can't mint any more.
    await run(contract, funder, 'mint', wallet.address, 1n)
    // From now on the contract answers every question with these 96 bytes.
    const answer = words.map((word) => word.toString(16).padStart(64, '0')).join('')
    await node.send('anvil_setCode', [address, `0x606080600b6000396000f3${answer}`])
    const { tokens } = await ask('fetchTokenList', account)
    expect(tokens.data.map(({ name }) => name)).toEqual(['ETH', ''])
    expect((await ask('fetchHistory', account)).data).toHaveLength(2)
  })

  it('lists what others may move now, by what the tokens say', async () => {
    const { wallet, account } = newAccount()
    const [spender, other] = [newAccount().wallet, newAccount().wallet.address.toLowerCase()]
    const taker = spender.address.toLowerCase()
    await ask('fetchAccount', account)
    // The spender sends `transferFrom` itself later and needs coins for the gas.
    await ask('fetchAccount', { networkId, accountAddress: taker })
    const coin = await deploy(erc20, 'Test coin', 'TST')
    const gone = await deploy(erc20, 'Gone coin', 'GONE')
    const wrapped = await deploy(weth)
    await run(coin.contract, wallet, 'approve', other, 5n)
    await run(coin.contract, wallet, 'approve', taker, MaxUint256)
    await run(gone.contract, wallet, 'approve', taker, 9n)
    await run(gone.contract, wallet, 'approve', taker, 0n)
    await run(wrapped.contract, wallet, 'deposit', { value: 100n })
    const newest = await run(wrapped.contract, wallet, 'approve', taker, 100n)
    // It logs no spending.
    await run(wrapped.contract, spender, 'transferFrom', wallet.address, other, 30n)

    const queries = [{ ...account, accountId: 'hd' }]
    const { contractApprovals = [], tokenMap = {} } = await ask('fetchTokenApprovals', { queries })
    const { blockNumber } = await waitForReceipt(node, newest)
    // The 30 that were spent left no new approval in the log, so 70 = 100 − 30 can only come from
    // asking the token. The revoked one is missing. The block's time is in seconds, the answer's
    // in milliseconds.
    expect(contractApprovals).toMatchObject([
      {
        contractAddress: other,
        approvals: [{ tokenAddress: coin.address, allowance: '5', isInfiniteAmount: false }],
      },
      {
        networkId,
        contractAddress: taker,
        approvals: [
          { tokenAddress: coin.address, isInfiniteAmount: true },
          { tokenAddress: wrapped.address, allowance: '70', isInfiniteAmount: false },
        ],
        latestApprovalTime: Number((await node.getBlock(blockNumber))?.timestamp) * 1000,
      },
    ])
    expect(tokenMap[`${networkId}_${wrapped.address}`]?.info).toMatchObject({ symbol: 'WETH', decimals: 18 })
    const elsewhere = { networkId: 'evm--1', accountAddress: taker, accountId: 'hd' }
    const everywhere = await ask('fetchTokenApprovals', { queries: [elsewhere, ...queries] })
    expect(everywhere.contractApprovals).toEqual(contractApprovals)
  })

  it('lists the NFTs that an address has now, with the pictures that their contracts hold', async () => {
    const { wallet, account } = newAccount()
    const [me, other] = [wallet.address, await funder.getAddress()]
    await ask('fetchAccount', account)
    const picture = 'data:image/svg+xml,%3Csvg/%3E'
    const record = JSON.stringify({ name: 'Card', image: picture, attributes: { Level: 3 } })
    // The percent sign is no valid escape and `{id}` is a gap for the item's number, both left as
    // they are. The picture lies on the web, not in the contract.
    const tracking = JSON.stringify({ name: '100% {id}', image: 'https://example.com/who-looks.png' })
    // This contract names only a web address, and its item is expected without metadata.
    const remote = await deploy(erc721, 'Remote', 'RMT', 'https://example.com/')
    const items = await deploy(erc1155, `data:application/json,${tracking}`)
    // The contract puts the item's number behind this text. After the `#` it is a fragment and
    // doesn't spoil the JSON.
    const cards = await deploy(erc721, 'Cards', 'CRD', `data:application/json,${encodeURIComponent(record)}#`)
    const ids = Array.from({ length: 150 }, (_, id) => id)
    const amounts = ids.map(() => 7)
    await run(remote.contract, funder, 'mint', me)
    await run(items.contract, funder, 'mintBatch', me, ids, amounts, '0x')
    // All 7 of the last item leave again, and so does card 0 below, so neither may be listed.
    await run(items.contract, wallet, 'safeTransferFrom', me, other, 149, 7, '0x')
    await run(cards.contract, funder, 'mint', me)
    await run(cards.contract, funder, 'mint', me)
    await run(cards.contract, wallet, 'transferFrom', me, other, 0)

    const first = await ask('fetchNftList', account)
    // It came while the pages were read.
    await run(cards.contract, funder, 'mint', me)
    // Card 2 came after the first page. The cursor has to keep to the list as it was then, so that
    // nothing is told twice or missed and card 2 doesn't appear.
    const second = await ask('fetchNftList', { ...account, cursor: first.next })
    expect(second.next).toBe('')
    const all = [...first.data, ...second.data]
    // Card 1 is the newest, then come items 148 down to 0, and the remote one is the oldest: 1 +
    // 149 + 1 = 151.
    expect(all.map(({ itemId }) => itemId)).toEqual(['1', ...ids.slice(0, -1).reverse().map(String), '0'])
    expect(all[0]).toMatchObject({
      collectionAddress: cards.address,
      collectionName: 'Cards',
      collectionType: 'ERC-721',
      amount: '1',
      metadata: { name: 'Card', image: picture, attributes: { Level: 3 } },
    })
    expect(all[1]).toMatchObject({ collectionType: 'ERC-1155', amount: '7' })
    // Item 148 is 94 in hexadecimal, and ERC-1155 wants it in place of `{id}` with 64 digits. The
    // lone percent sign stays, and the picture from the web is dropped.
    expect(all[1]?.metadata).toMatchObject({ name: `100% ${'94'.padStart(64, '0')}`, image: undefined })
    expect(all.at(-1)).toMatchObject({ collectionName: 'Remote', metadata: undefined })

    const nftIds = [
      `${cards.address}:0`,
      `${items.address}:149`,
      `${items.address}:1`,
      `${me}:1`,
      cards.address,
    ]
    // Five are asked for and three answered, in the order asked. Items that the account gave away
    // come with 0; an address without such a contract and an entry without an item are left out.
    const details = await ask('fetchNftDetails', { ...account, nftIds })
    expect(details.map(({ itemId, amount }) => [itemId, amount])).toEqual([
      ['0', '0'],
      ['149', '0'],
      ['1', '7'],
    ])
    const { nfts } = await ask('fetchHistory', account)
    expect(Object.values(nfts).find(({ collectionName }) => collectionName === 'Cards')).toMatchObject({
      metadata: { name: 'Card', image: picture },
    })
  })

  it('gives its other answers beside contracts that say megabytes and log thousands of items', async () => {
    const { wallet, account } = newAccount()
    await ask('fetchAccount', account)
    const cards = await deploy(erc721, 'Cards', 'CRD', 'data:application/json,{"name":"Card"}#')
    const flooding = await deploy(erc1155, '')
    const ids = Array.from({ length: 100 }, (_, id) => id)
    await run(flooding.contract, funder, 'mintBatch', wallet.address, ids, ids, '0x')
    const { code, logged } = describeThousands(wallet.address)
    // Replaces the real contract, so that one call logs 10,000 items for the account. That call
    // has to come before the next code is set, which only answers.
    await node.send('anvil_setCode', [flooding.address, code])
    await (await funder.sendTransaction({ to: flooding.address, data: logged })).wait()
    await node.send('anvil_setCode', [flooding.address, '0x622dc6c06000f3'])
    await run(cards.contract, funder, 'mint', wallet.address)

    const { data } = await ask('fetchNftList', account)
    // None of the flooding contract's items is listed, but the card from the other contract is.
    expect(data.map(({ collectionName }) => collectionName)).toEqual(['Cards'])
    const { nfts } = await ask('fetchHistory', account)
    expect(Object.values(nfts).map(({ metadata }) => metadata?.name)).toContain('Card')
  })

  it('lists its networks and answers for no other', async () => {
    expect(await ask('fetchNetworks', {})).toMatchObject([
      { id: networkId, name: 'Local test chain', isTestnet: true, feeMeta: { isEIP1559FeeEnabled: true } },
    ])
  })

  it('lets websites read from the node, but not use its accounts or change the chain', async () => {
    // One that reads, one that would use the node's accounts, one that would change the chain and
    // one that doesn't exist. The last three get the same -32601, which in JSON-RPC means that
    // there is no such method. The first gives 0x7a69, which is 31337.
    const methods = ['eth_chainId', 'eth_sendTransaction', 'anvil_setBalance', 'eth_unheardOf']
    const body = methods.map((method) => ({ route: 'rpc', params: { method, id: 7 } }))
    const { data } = await ask('proxyNetwork', { networkId, body })
    expect(data.map(({ id, result, error }) => [id, result ?? error?.code])).toEqual([
      [7, '0x7a69'],
      [7, -32601],
      [7, -32601],
      [7, -32601],
    ])
  })

  it('says what went wrong, aloud only where the user has sent something', async () => {
    // Nobody has looked this account up, so it got no coins, and its payment has to fail for lack
    // of them.
    const { wallet, account } = newAccount()
    const tx = await wallet.signTransaction({
      to: wallet.address,
      chainId: 31337,
      gasLimit: 21000,
      gasPrice: parseUnits('9', 'gwei'),
    })
    // The last value tells whether the app should keep quiet. It is false just for the sending,
    // where the user waits for an outcome.
    const cases = [
      [await send('sendTransaction', { ...account, tx }), /insufficient funds/i, false],
      [await send('fetchAccount', { ...account, networkId: 'evm--1' }), /knows no network evm--1/, true],
      [
        await send('fetchAccount', { networkId, accountAddress: '0x12' }),
        /accountAddress must be an address/,
        true,
      ],
    ] as const
    for (const [{ code, message, disableAutoToast }, expected, isQuiet] of cases) {
      expect(code).not.toBe(0)
      expect(message).toMatch(expected)
      expect(disableAutoToast).toBe(isQuiet)
    }
    expect(await server.answerCall({ method: 'GET', path: '/earn/v1/quote' })).toEqual({
      code: 404,
      message: 'The local server has no answer to GET /earn/v1/quote',
      disableAutoToast: true,
      data: null,
    })
    expect(server.isServerPath('/assets/v1/main.js')).toBe(false)
  })
})
