/*
 * Takes one account through the life of its token approvals on a local test chain: signed, mined,
 * partly spent, revoked, and granted by a typed-data signature. `approve` sends through the
 * wallet's own services, while `taker` and `holder` act on the chain directly, so the wallet
 * learns of those changes only by asking the node. `list` reads the outcome as plain rows. The
 * steps share one chain and one store, and later expectations rely on the allowances that earlier
 * steps left behind.
 */
import erc20 from '@openzeppelin/contracts/build/contracts/ERC20PresetFixedSupply.json'
import { Contract, ContractFactory, parseEther } from 'ethers'
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import { createSendTestSet, networkId, startSendTestChain } from '@background/testing/createSendTestSet'
import { chooseFee } from '@background/testing/preparePayment'
import { VaultNodeBase } from '@chains/evm/VaultNodeBase'
import { RequestLimitExceededError } from '@shared/errors'
import { rememberPermits } from './rememberPermits'

let chain: Awaited<ReturnType<typeof startSendTestChain>>
beforeAll(async () => {
  chain = await startSendTestChain()
})
afterAll(() => chain.stop())

it('lists what was approved here on a network without a server, for as long as the chain says so', async () => {
  const { backgroundApi, account, address: owner } = await createSendTestSet(chain)
  const { serviceApproval, serviceCustomRpc, serviceHistory, simpleDb } = backgroundApi
  const { serviceNetwork, serviceSend, serviceToken } = backgroundApi
  vi.spyOn(serviceNetwork, 'isCustomNetwork').mockResolvedValue(true)
  const connect = (rpc: string) =>
    serviceCustomRpc.addCustomRpc({ customRpc: { networkId, rpc, enabled: true, isCustomNetwork: true } })
  await connect(chain.url)

  const issuer = await chain.node.getSigner(0)
  const deploy = async () => {
    const factory = new ContractFactory(erc20.abi, erc20.bytecode, issuer)
    const contract = await factory.deploy('Dollar', 'USDX', parseEther('100'), owner)
    await chain.mine()
    return (await contract.getAddress()).toLowerCase()
  }
  // The spender is a second token contract, needed only for its address. Both addresses are
  // lower-cased, as the expected rows are compared as exact strings.
  const [token, spender] = [await deploy(), await deploy()]
  const approve = async (amount: string, isMax = false) => {
    const tokenInfo = { address: token, name: 'Dollar', symbol: 'USDX', decimals: 18, isNative: false }
    const approveInfo = { owner, spender, amount, isMax, tokenInfo }
    const unsignedTx = await serviceSend.prepareSendConfirmUnsignedTx({ ...account, approveInfo })
    const feeInfos = [await chooseFee({ backgroundApi, account, from: owner, unsignedTx })]
    const unsignedTxs = await serviceSend.updateUnSignedTxBeforeSending({
      ...account,
      unsignedTxs: [unsignedTx],
      feeInfos,
    })
    await serviceSend.batchSignAndSendTransaction({ ...account, unsignedTxs, feeInfos })
  }
  const list = async () => {
    await serviceHistory.fetchAccountHistory(account)
    const { contractApprovals, isOld } = await serviceApproval.fetchAccountApprovals(account)
    const given = contractApprovals.flatMap(({ contractAddress, approvals }) =>
      approvals.map(({ tokenAddress, allowance }) => [contractAddress, tokenAddress, allowance]),
    )
    return { given, isOld }
  }
  const left = (amount: string) => [[spender, token, parseEther(amount).toString()]]

  await approve('5')
  // Sent but not mined: the chain has granted nothing yet, and an empty list must not count as
  // old.
  expect(await list()).toEqual({ given: [], isOld: false })
  await chain.mine()
  expect(await list()).toEqual({ given: left('5'), isOld: false })

  await chain.node.send('anvil_impersonateAccount', [spender])
  // The impersonated spender is a contract without ether of its own; 0xde0b6b3a7640000 wei is 1
  // ether, which pays for its gas.
  await chain.node.send('anvil_setBalance', [spender, '0xde0b6b3a7640000'])
  const taker = new Contract(token, erc20.abi, await chain.node.getSigner(spender))
  await taker.getFunction('transferFrom')(owner, spender, parseEther('2'))
  await chain.mine()
  // 5 approved less 2 taken leaves 3: the amount comes from the chain, not from what was signed.
  expect(await list()).toEqual({ given: left('3'), isOld: false })

  // A node that is away takes nothing off the list, nor does a history that was cleared.
  await connect('http://localhost:1')
  await simpleDb.localHistory.clearLocalHistory()
  expect(await list()).toEqual({ given: left('3'), isOld: true })
  await connect(chain.url)
  await approve('0')
  await chain.mine()
  expect(await list()).toEqual({ given: [], isOld: false })
  await connect('http://localhost:1')
  // The 0 read above was stored, so the approval stays off the list offline; it is still known but
  // unanswered, hence `isOld`.
  expect(await list()).toEqual({ given: [], isOld: true })
  await connect(chain.url)

  // What was only signed is listed once somebody has brought it to the chain.
  const domain = { verifyingContract: token, chainId: 31_337 }
  const message = JSON.stringify({ domain, primaryType: 'Permit', message: { spender: token, value: '7' } })
  await rememberPermits({ ...account, backgroundApi, message })
  // Remembered with an allowance of 0, whatever `value` says, and the chain also answers 0, so the
  // permit stays hidden.
  expect((await list()).given).toEqual([])
  await chain.node.send('anvil_impersonateAccount', [owner])
  const holder = new Contract(token, erc20.abi, await chain.node.getSigner(owner))
  // Gives the same allowance as a submitted permit would, without going through the wallet's
  // services. 7 is in the token's smallest unit, hence no `parseEther`.
  await holder.getFunction('approve')(token, 7)
  await chain.mine()
  expect((await list()).given).toEqual([[token, token, '7']])

  // As when one token among them keeps the node busy until that gives up.
  const ask = vi.spyOn(VaultNodeBase.prototype, 'fetchAllowances')
  // Only the call for all approvals together fails; then each is asked alone, and both known ones
  // answer, so nothing is old.
  ask.mockRejectedValueOnce(new Error('timeout'))
  await holder.getFunction('approve')(token, 5)
  await chain.mine()
  expect(await list()).toEqual({ given: [[token, token, '5']], isOld: false })

  // Who wants fewer requests isn't asked for each.
  ask.mockClear().mockRejectedValueOnce(new RequestLimitExceededError())
  expect(await list()).toEqual({ given: [[token, token, '5']], isOld: true })
  // One call for all and no second round: the 5 stored before is shown instead.
  expect(ask).toHaveBeenCalledOnce()

  // Nor does a token hide the others whose name never comes.
  vi.spyOn(serviceToken, 'getToken').mockReturnValue(new Promise(() => undefined))
  // The promise never settles, so waiting for it without a limit would run into the test's
  // timeout.
  expect((await serviceApproval.fetchAccountApprovals(account)).contractApprovals).toHaveLength(1)
})
