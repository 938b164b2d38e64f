/*
 * Drives an EVM vault against a real local Anvil node: transactions are built, priced, signed,
 * broadcast and then checked on the chain itself. The whole suite runs twice, once with calls
 * answered by a local wallet server and once with that server failing, so that the node of a
 * custom network must do. One Anvil process serves both runs, and its blocks, nonces and the
 * friend's balance carry over from test to test, while the background, the wallet and the payer's
 * 100 coins are set up anew. Most tests go through send, which waits for a receipt and so needs
 * automatic mining; the pending tests switch that off and use sign directly.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import erc1155 from '@openzeppelin/contracts/build/contracts/ERC1155PresetMinterPauser.json'
import erc20 from '@openzeppelin/contracts/build/contracts/ERC20PresetFixedSupply.json'
import erc721 from '@openzeppelin/contracts/build/contracts/ERC721PresetMinterPauserAutoId.json'
import weth from 'canonical-weth/build/contracts/WETH9.json'
import {
  Contract,
  ContractFactory,
  formatEther,
  getAddress,
  JsonRpcProvider,
  NonceManager,
  parseEther,
  toQuantity,
  Wallet,
} from 'ethers'
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'
import { encodeSensitiveTextAsync } from '@secret/index'
import { passwordPersistAtom } from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { calculateFeeForSend } from '@chains/display/fees/calculateFeeForSend'
import { convertFeeEstimate } from '@chains/base/fees/convertFeeEstimate'
import type { BuildUnsignedTxParams, UpdateUnsignedTxParams } from '@chains/base/types'
import type { VaultBase } from '@chains/base/VaultBase'
import { vaultFactory } from '@chains/vaultFactory'
import { serverCalls } from '@shared/endpoints/serverCalls'
import type { ServerCallName } from '@shared/endpoints/serverCalls'
import { EDecodedTxActionType, EReplaceTxType } from '@shared/enums/decodedTx'
import { ENFTType } from '@shared/enums/nftType'
import { EPasswordMode } from '@shared/enums/password'
import { EWrappedType } from '@shared/enums/swap'
import { getErrorText } from '@shared/errors/getErrorText'
import { ETranslations } from '@shared/locale/ETranslations'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { FeeInfoUnit } from '@shared/types/feeInfoUnit'
import type { TokenInfo } from '@shared/types/tokenInfo'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { startAnvil } from '../../../../device-host/chains/evm/anvil/startAnvil'
import type { RunningAnvil } from '../../../../device-host/chains/evm/anvil/startAnvil'
import { evmChain } from '../../../../device-host/chains/evm/evmChain'
import { startServices } from '../../../../device-host/services/startServices'
import { waitForReceipt } from '../../../../tests/support/waitForReceipt'

const password = await encodeSensitiveTextAsync({ text: 'correct horse' })
/**
 * Eleven times "test" and then "junk" is the well-known development phrase, and the address below
 * is its first account. Tests compare against that address, so the phrase, the address and index 0
 * in beforeEach have to change together.
 */
const mnemonic = await encodeSensitiveTextAsync({ text: `${'test '.repeat(11)}junk` })
const me = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266'
const friend = '0x2222222222222222222222222222222222222222'
const native: TokenInfo = { address: '', symbol: 'ETH', name: 'ETH', decimals: 18, isNative: true }

let stateDir: string
let chain: RunningAnvil
let node: JsonRpcProvider

beforeAll(async () => {
  stateDir = await mkdtemp(join(tmpdir(), 'send-'))
  chain = await startAnvil({ stateDir })
})
afterAll(async () => {
  await chain.stop()
  await rm(stateDir, { recursive: true })
})

/** The local wallet server, without the way through the device host. */
function createServer() {
  const server = startServices({ chains: [evmChain({ nodeUrl: chain.url })], stateDir })
  return async (name: ServerCallName, request: object) => {
    const { method, path } = serverCalls[name]
    // Query values travel as text, so numbers and booleans are turned into strings here. A body
    // instead goes through JSON and back, which drops undefined fields just as a real request
    // would.
    const query = Object.fromEntries(Object.entries(request).map(([key, value]) => [key, String(value)]))
    const sent = method === 'GET' ? { query } : { body: JSON.parse(JSON.stringify(request)) }
    const answer = await server.answerCall({ method, path, ...sent })
    // The server reports failure in its answer and not by throwing; turning a code other than 0
    // into an error lets callers see a rejected call.
    if (answer.code !== 0) throw new Error(answer.message)
    return answer.data
  }
}

type Compiled = { abi: object[]; bytecode: string }

// The chain id also picks the road: beforeEach compares it with the preset local network to decide
// whether a server answers.
describe.each([
  { road: 'through the wallet server', chainId: 31_337 },
  { road: 'through the node of a network that the user added, without any wallet server', chainId: 900 },
])('$road', ({ chainId }) => {
  const networkId = `evm--${chainId}`
  let background: ReturnType<typeof createTestBackground>['backgroundApi']
  let vault: VaultBase

  beforeAll(async () => {
    // The static network keeps ethers from asking the node for its chain id, which is changed two
    // lines below. Turning the cache off makes repeated balance reads reach the node, and the
    // short polling interval spares ethers' usual wait of seconds.
    node = new JsonRpcProvider(chain.url, chainId, { staticNetwork: true, cacheTimeout: -1 })
    node.pollingInterval = 20
    await node.send('anvil_setChainId', [chainId])
  })
  afterAll(() => node.destroy())

  beforeEach(async () => {
    // Exactly 100 coins before each test, whatever earlier ones spent; the whole-balance test
    // relies on this figure. The account's nonce is not reset, which is why send asks for it
    // afresh.
    await node.send('anvil_setBalance', [me, toQuantity(parseEther('100'))])
    const hasServer = chainId === Number(presetNetworksMap.localtest.chainId)
    background = createTestBackground().backgroundApi
    const callServer = vi.spyOn(background, 'callServer')
    if (hasServer) callServer.mockImplementation(createServer())
    else callServer.mockRejectedValue(new Error('There is no server'))

    const { serviceAccount, serviceCustomRpc, servicePassword } = background
    await servicePassword.setPassword(password, EPasswordMode.PASSWORD)
    // Nobody can type in a test, so the prompt is answered with the password that was just set.
    vi.spyOn(servicePassword, 'promptPasswordVerify').mockResolvedValue({ password })
    // The network has to be on record before an account is added under its id below.
    if (!hasServer) {
      const input = { chainId, networkName: 'Mine', symbol: 'ETH', blockExplorerUrl: '' }
      await serviceCustomRpc.upsertCustomNetwork({ ...input, rpcUrl: chain.url })
    }
    const { wallet } = await serviceAccount.createHDWallet({ mnemonic })
    const { accounts } = await serviceAccount.addHDOrHWAccountsFn({
      walletId: wallet.id,
      networkId,
      deriveType: 'default',
      indexes: [0],
    })
    vault = await vaultFactory.getVault({ networkId, accountId: accounts[0]?.id ?? '' })
  })
  afterEach(async () => {
    vi.restoreAllMocks()
    // This state lives outside the background that beforeEach creates, so it would otherwise carry
    // the old password setting into the next test.
    await passwordPersistAtom.set(JOTAI_RESET)
  })

  // Deploys from a fresh random wallet, so the payer's nonce and balance stay as the test expects.
  // The returned contract is bound to that same wallet, which holds the minting right in the NFT
  // presets, and its NonceManager goes on counting from the deployment to later mints.
  const deploy = async ({ abi, bytecode }: Compiled, ...args: unknown[]) => {
    const owner = new NonceManager(Wallet.createRandom(node))
    await node.send('anvil_setBalance', [await owner.getAddress(), toQuantity(parseEther('100'))])
    const contract = await new ContractFactory(abi, bytecode, owner).deploy(...args)
    await waitForReceipt(node, contract.deploymentTransaction()?.hash ?? '')
    const address = (await contract.getAddress()).toLowerCase()
    return { address, contract: new Contract(address, abi, owner) }
  }

  // Prices a transaction the way the vault does and takes the second fee level, index 1.
  // Transactions in precedingTxs are treated as having run first, so a call that depends on an
  // unsent approval can still be measured.
  const estimate = async (
    { encodedTx }: Pick<UnsignedTx, 'encodedTx'>,
    precedingTxs?: unknown[],
  ): Promise<FeeInfoUnit> => {
    const params = await vault.buildEstimateFeeParams({ encodedTx })
    const reply = await vault.estimateFee({ ...params, networkId, accountAddress: me, precedingTxs })
    const { common, gas, gasEIP1559 } = convertFeeEstimate(reply.data.data)
    return { common, gas: gas?.[1], gasEIP1559: gasEIP1559?.[1] }
  }

  const getNonce = async () => {
    const query = { networkId, accountAddress: me, withNonce: true }
    // A missing nonce becomes -1, which no account can have, so it cannot pass for a first
    // transaction with nonce 0.
    return (await vault.fetchAccountDetails(query)).data.data.nonce ?? -1
  }

  // Expects fee and nonce to be filled in already. It returns once the node has taken the
  // transaction, without waiting for a block, so the pending tests can use it too.
  const sign = async (unsignedTx: UnsignedTx) => {
    const decodedTx = await vault.buildDecodedTx({ unsignedTx })
    const signedTx = await vault.signTransaction({ unsignedTx, password })
    const { accountId } = vault
    const { txid } = await vault.broadcastTransaction({ accountId, networkId, accountAddress: me, signedTx })
    expect(txid).toBe(signedTx.txid)
    return { decodedTx, txid, signedTx }
  }

  /** The whole road of a transaction, as the send service and its screens go it. */
  const send = async (
    request: BuildUnsignedTxParams,
    changes: Omit<UpdateUnsignedTxParams, 'unsignedTx'> = {},
  ) => {
    const built = await vault.buildUnsignedTx(request)
    const nonceInfo = { nonce: await getNonce() }
    const feeInfo = await estimate(built)
    // The changes come last and override the estimated fee and nonce. The estimate above runs even
    // when a fee is passed in, so the request must be one that can be estimated at that moment.
    const unsignedTx = await vault.updateUnsignedTx({ unsignedTx: built, feeInfo, nonceInfo, ...changes })
    const { decodedTx, txid } = await sign(unsignedTx)
    const receipt = await waitForReceipt(node, txid)
    // A reverted transaction gets a receipt too, so its mere existence proves nothing.
    expect(receipt.status).toBe(1)
    return { decodedTx, receipt, transfer: decodedTx.actions[0]?.assetTransfer?.sends[0] }
  }

  it('pays in coins, tokens and NFTs', async () => {
    // The friend's coins pile up across tests and both runs, so the payment is measured as a
    // difference. Token balances can be compared outright, because each token contract is newly
    // deployed.
    const before = await node.getBalance(friend)
    const transfer = { from: me, to: friend, amount: '1.5' }
    const paid = await send({ transfersInfo: [{ ...transfer, tokenInfo: native }] })
    expect((await node.getBalance(friend)) - before).toBe(parseEther('1.5'))
    expect(paid.decodedTx.actions).toHaveLength(1)
    expect(paid.transfer).toMatchObject({ to: friend, amount: '1.5', symbol: 'ETH', isNative: true })

    const token = await deploy(erc20, 'Dollar', 'USDX', parseEther('100'), me)
    const tokenInfo = {
      address: token.address,
      symbol: 'USDX',
      name: 'Dollar',
      decimals: 18,
      isNative: false,
    }
    const given = await send({ transfersInfo: [{ ...transfer, tokenInfo }] })
    expect(await token.contract.getFunction('balanceOf')(friend)).toBe(parseEther('1.5'))
    expect(given.transfer).toMatchObject({ to: friend, amount: '1.5', symbol: 'USDX' })

    const art = await deploy(erc721, 'Art', 'ART', '')
    await waitForReceipt(node, (await art.contract.getFunction('mint')(me)).hash)
    // This preset numbers its tokens from 0, so the first one minted has id 0.
    const nftInfo = { nftAddress: art.address, nftId: '0', nftType: ENFTType.ERC721 }
    const gift = await send({ transfersInfo: [{ ...transfer, amount: '1', nftInfo }] })
    expect((await art.contract.getFunction('ownerOf')(0)).toLowerCase()).toBe(friend)

    const items = await deploy(erc1155, '')
    // Mints five pieces of id 7 to the payer, of which three are sent on below.
    await waitForReceipt(node, (await items.contract.getFunction('mint')(me, 7, 5, '0x')).hash)
    const itemInfo = { nftAddress: items.address, nftId: '7', nftType: ENFTType.ERC1155 }
    const sold = await send({ transfersInfo: [{ ...transfer, amount: '3', nftInfo: itemInfo }] })
    expect(await items.contract.getFunction('balanceOf')(friend, 7)).toBe(3n)
    const told = [gift, sold].map(({ transfer: sent }) => sent && [sent.to, sent.amount, sent.name])
    // Only the server tells what an NFT is called.
    const isServed = chainId === Number(presetNetworksMap.localtest.chainId)
    expect(told).toEqual([
      [friend, '1', isServed ? 'Art' : '#0'],
      [friend, '3', '#7'],
    ])
  })

  it('knows a contract from an account, also one that lets a contract act for it', async () => {
    const token = await deploy(erc20, 'Dollar', 'USDX', 1n, me)
    const { address: delegating } = Wallet.createRandom()
    // The prefix 0xef0100 followed by a 20-byte address is how EIP-7702 marks an account that
    // delegates to a contract. Such an address has code and yet must count as an account.
    await node.send('anvil_setCode', [delegating, `0xef0100${token.address.slice(2)}`])
    const addresses = [token.address, friend, delegating]
    const found = await Promise.all(addresses.map((address) => vault.checkIsContract(address)))
    expect(found).toEqual([true, false, false])
  })

  it('approves what the user lowered the allowance to', async () => {
    const token = await deploy(erc20, 'Dollar', 'USDX', parseEther('100'), me)
    const tokenInfo = {
      address: token.address,
      symbol: 'USDX',
      name: 'Dollar',
      decimals: 18,
      isNative: false,
    }
    // The token's own address serves as spender because it is at hand and has code; an address
    // without code is refused below. It is in checksum form because the decoded approval is
    // compared with it as text.
    const spender = getAddress(token.address)
    const approveInfo = { owner: me, spender, amount: '', isMax: true, tokenInfo }
    const readAllowance = () => token.contract.getFunction('allowance')(me, spender)
    // A person would take them all.
    const refusal = { key: ETranslations.send_refused_spender }
    await expect(send({ approveInfo: { ...approveInfo, spender: friend } })).rejects.toMatchObject(refusal)
    const { decodedTx } = await send({ approveInfo })
    expect(decodedTx.actions).toMatchObject([
      {
        type: EDecodedTxActionType.TOKEN_APPROVE,
        tokenApprove: { spender, amount: 'Infinite', isInfiniteAmount: true, symbol: 'USDX' },
      },
    ])
    // An unlimited approval is the largest uint256, all 256 bits set.
    expect(await readAllowance()).toBe(2n ** 256n - 1n)

    // The request still asks for the maximum; the 2.5 arrives through updateUnsignedTx, which has
    // to change both the call that is signed and the amount that is decoded.
    const tokenApproveInfo = { allowance: '2.5', isUnlimited: false }
    const lowered = await send({ approveInfo }, { tokenApproveInfo })
    expect(lowered.decodedTx.actions).toMatchObject([{ tokenApprove: { amount: '2.5' } }])
    expect(await readAllowance()).toBe(parseEther('2.5'))
  })

  it('knows the gas of what needs an approval that no block has yet', async () => {
    const token = await deploy(erc20, 'Dollar', 'USDX', parseEther('100'), me)
    const encode = (name: string, ...args: unknown[]) => ({
      from: me,
      to: token.address,
      value: '0x0',
      data: token.contract.interface.encodeFunctionData(name, args),
    })
    // The payer is owner and caller at once, and transferFrom still demands an allowance. With
    // none the estimate names the allowance, an approval of 4 is one short of the 5 needed, and an
    // approval of 5 lets it through.
    const encodedTx = encode('transferFrom', me, friend, 5)
    const approval = encode('approve', me, 5)
    await expect(estimate({ encodedTx })).rejects.toThrow(/allowance/)
    await expect(estimate({ encodedTx }, [encode('approve', me, 4)])).rejects.toThrow(/execution/)
    const feeInfo = await estimate({ encodedTx }, [approval])
    await send({ encodedTx: approval })
    // The fee was measured before the approval was sent. Matching the gas really used shows that
    // the estimate ran against the state the approval leaves behind.
    const { receipt } = await send({ encodedTx }, { feeInfo })
    expect(String(receipt.gasUsed)).toBe(feeInfo.gasEIP1559?.gasLimitForDisplay)
    expect(await token.contract.getFunction('balanceOf')(friend)).toBe(5n)
  })

  it('wraps coins and unwraps them', async () => {
    const { address: contract, contract: wrapper } = await deploy(weth)
    const request = { from: me, contract, amount: '2' }
    const { transfer } = await send({ wrappedInfo: { ...request, type: EWrappedType.DEPOSIT } })
    expect(transfer).toMatchObject({ amount: '2', isNative: true, to: contract })
    // 2 wrapped less 0.5 unwrapped leaves 1.5, and the plain payment of 1 below brings it to 2.5.
    await send({ wrappedInfo: { ...request, type: EWrappedType.WITHDRAW, amount: '0.5' } })
    expect(await wrapper.getFunction('balanceOf')(me)).toBe(parseEther('1.5'))
    // It wraps what is simply paid to it, too, and needs gas for that.
    await send({ transfersInfo: [{ from: me, to: contract, amount: '1', tokenInfo: native }] })
    expect(await wrapper.getFunction('balanceOf')(me)).toBe(parseEther('2.5'))
  })

  it('sends the whole balance but for the fee', async () => {
    const transfer = { from: me, to: friend, amount: '100', tokenInfo: native }
    const unsignedTx = await vault.buildUnsignedTx({ transfersInfo: [transfer] })
    const feeInfo = await estimate(unsignedTx)
    // The fee at its limit is set aside, so the most that can be sent is 100 less that fee.
    const fee = parseEther(calculateFeeForSend({ feeInfo, nativeTokenPrice: 0 }).totalNative)
    const nativeAmountInfo = { maxSendAmount: formatEther(parseEther('100') - fee) }
    const { receipt } = await send({ transfersInfo: [transfer] }, { feeInfo, nativeAmountInfo })
    // The fee set aside is a ceiling. After 100 - fee is sent and the real cost is taken, fee -
    // receipt.fee stays behind: with 0.003 set aside and 0.002 used, 0.001 would remain.
    expect(await node.getBalance(me)).toBe(fee - receipt.fee)
  })

  it('measures a node, and tells one of another chain', async () => {
    const rpc = { rpcUrl: chain.url, validateChainId: true }
    const status = { chainId, bestBlockNumber: expect.any(Number), responseTime: expect.any(Number) }
    expect(await vault.getCustomRpcEndpointStatus(rpc)).toEqual(status)
    // The same node is asked through a vault for another network, so its chain id no longer fits.
    const elsewhere = await vaultFactory.getChainOnlyVault({ networkId: presetNetworksMap.eth.id })
    await expect(elsewhere.getCustomRpcEndpointStatus(rpc)).rejects.toThrow('Invalid chainId')
  })

  describe('while a payment is pending', () => {
    // Broadcast transactions now wait in the node's pool until evm_mine. Mining is switched back
    // on afterwards because the other tests wait for receipts.
    beforeEach(() => node.send('evm_setAutomine', [false]))
    afterEach(() => node.send('evm_setAutomine', [true]))

    it('the next one is estimated as it will stand behind it', async () => {
      // The deployment waits for its receipt, so mining is needed for a moment; wait switches it
      // off again.
      await node.send('evm_setAutomine', [true])
      const token = await deploy(erc20, 'Dollar', 'USDX', parseEther('100'), me)
      const encode = (name: string, ...args: unknown[]) => ({
        from: me,
        to: token.address,
        value: '0x0',
        data: token.contract.interface.encodeFunctionData(name, args),
      })
      const take = { encodedTx: encode('transferFrom', me, friend, 5) }
      // Signs and broadcasts without mining, then saves the payment as pending in the local
      // history, as the wallet would after sending. The estimates below pass no preceding
      // transactions, so the vault has to learn of the pending one by itself.
      const wait = async (encodedTx: object) => {
        await node.send('evm_setAutomine', [false])
        const unsignedTx = await vault.buildUnsignedTx({ encodedTx })
        const nonceInfo = { nonce: await getNonce() }
        const feeInfo = await estimate(unsignedTx)
        const { decodedTx } = await sign(await vault.updateUnsignedTx({ unsignedTx, feeInfo, nonceInfo }))
        const pendingTxs = [{ id: decodedTx.txid, isLocalCreated: true, decodedTx }]
        const account = { networkId, accountAddress: me }
        await background.simpleDb.localHistory.saveLocalHistoryTxs({ ...account, pendingTxs })
      }
      const approval = encode('approve', me, 5)
      await wait(approval)
      // The allowance of 5 is first merely pending and then mined, and the transfer can be
      // estimated both times. The pending approval of 0 takes it away again, so the estimate must
      // fail before the block as well as after it.
      await estimate(take)
      await node.send('evm_mine', [])
      await estimate(take)
      await wait(encode('approve', me, 0))
      // An estimate that succeeded would yield an object here, which toMatch rejects, so the test
      // cannot pass by accident.
      expect(await estimate(take).catch(getErrorText)).toMatch(/last payment|revert/)
      await node.send('evm_mine', [])
      await expect(estimate(take)).rejects.toThrow(/allowance/)
    })

    it.each([EReplaceTxType.SpeedUp, EReplaceTxType.Cancel])('%s', async (replaceType) => {
      const before = await node.getBalance(friend)
      const unsignedTx = await vault.buildUnsignedTx({
        transfersInfo: [{ from: me, to: friend, amount: '1', tokenInfo: native }],
      })
      const feeInfo = await estimate(unsignedTx)
      // The result is not kept: the signing and the encryption below read the same unsignedTx, so
      // this step counts on the update writing fee and nonce into it.
      await vault.updateUnsignedTx({ unsignedTx, feeInfo, nonceInfo: { nonce: await getNonce() } })
      const pending = await sign(unsignedTx)
      const encodedTxEncrypted = await background.servicePassword.encryptByInstanceId(
        JSON.stringify(unsignedTx.encodedTx),
      )
      // buildReplaceEncodedTx is handed just the decoded transaction, so the original call has to
      // travel inside it, encrypted.
      const decodedTx = { ...pending.decodedTx, encodedTxEncrypted }
      const encodedTx = await vault.buildReplaceEncodedTx({ decodedTx, replaceType })
      const { common, gasEIP1559 } = feeInfo
      // Nodes accept a second transaction with the same nonce only if it pays clearly more, so
      // both the fee cap and the tip are doubled.
      const raised = gasEIP1559 && {
        ...gasEIP1559,
        maxFeePerGas: String(Number(gasEIP1559.maxFeePerGas) * 2),
        maxPriorityFeePerGas: String(Number(gasEIP1559.maxPriorityFeePerGas) * 2),
      }
      // No nonce is passed, so it must come from the replacement itself. Any other nonce would let
      // both transactions through.
      const replacement = await vault.updateUnsignedTx({
        unsignedTx: await vault.buildUnsignedTx({ encodedTx }),
        feeInfo: { common, gasEIP1559: raised },
      })
      const { txid } = await sign(replacement)
      await node.send('evm_mine', [])
      // One nonce can be used once: with the replacement in the block, the first payment can no
      // longer get a receipt. Speeding up still pays the friend 1 coin, cancelling pays 0.
      expect(await node.getTransactionReceipt(pending.txid)).toBeNull()
      expect(await node.getTransactionReceipt(txid)).toMatchObject({ status: 1 })
      const paid = (await node.getBalance(friend)) - before
      expect(paid).toBe(replaceType === EReplaceTxType.SpeedUp ? parseEther('1') : 0n)
    })
  })
})
