/*
 * Checks the approvals tab against real token contracts on local chains. openApprovals creates a
 * wallet in the app, learns its address and has the node impersonate it, so that a test can grant
 * allowances from outside before the app lists them. The tests then revoke through the app and
 * read the allowances back from the chain, which is what decides, not the screen. The last test
 * goes another way: a web site asks for the approval on a second chain that the user added.
 */
import erc20 from '@openzeppelin/contracts/build/contracts/ERC20PresetMinterPauser.json'
import weth from 'canonical-weth/build/contracts/WETH9.json'
import { ContractFactory, MaxUint256, parseEther, toQuantity, type BaseContract } from 'ethers'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { oddTokens } from '../support/oddTokens'
import { addNetwork } from './support/addNetwork'
import { askFromSite } from './support/askFromSite'
import { createWallet } from './support/createWallet'
import { openInBrowser } from './support/openInBrowser'
import { openNode } from './support/openNode'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runChain } from './support/runChain'
import { runWebSites } from './support/runWebSites'

const chain = await runChain()
const otherChain = await runChain({ chainId: 900 })
const app = await runApp({ nodeUrl: chain.url })
const sites = await runWebSites()
const node = openNode(chain.url)

/**
 * A string matches any part of a name here, and the last match wins, which picks the button of a
 * page that lies over another with a like-named one.
 */
const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).last().click()

/** A new wallet on the approvals tab, and the way to act as it outside of the app. */
const openApprovals = async () => {
  const phone = await openPhone({ url: app.url })
  const { page } = phone
  // The listener is set up before the wallet exists, since creating it sets off the request. Its
  // body is where the new account's address is read from.
  const asked = page.waitForRequest('**/account/token/list*')
  await createWallet(page)
  const { accountAddress: owner } = (await asked).postDataJSON()
  await page.getByText('100', { exact: true }).waitFor()
  // Impersonation lets the node send transactions as the owner without the key, which stays in the
  // app.
  await node.send('anvil_impersonateAccount', [owner])
  const signer = await node.getSigner(owner)
  // Contracts are deployed from another account, so deployments don't add to the owner's
  // transaction count.
  const issuer = await node.getSigner(0)
  const deploy = ({ abi, bytecode }: { abi: object[]; bytecode: string }, ...args: string[]) =>
    new ContractFactory(abi, bytecode, issuer).deploy(...args)
  const approve = (token: BaseContract, spender: string, amount: bigint) =>
    token.connect(signer).getFunction('approve')(spender, amount)
  // Asks the token itself, so the result doesn't depend on what the app believes.
  const readAllowance = (token: BaseContract, spender: string) =>
    token.getFunction('allowance')(owner, spender) as Promise<bigint>
  return { ...phone, owner, signer, deploy, approve, readAllowance }
}

test('approvals show what contracts may still move, and one is revoked alone', async () => {
  const { page, errors, close, owner, signer, ...chainSteps } = await openApprovals()
  const { deploy, approve, readAllowance } = chainSteps
  // Account 0 already issues the tokens, so it is skipped and the next two act as spenders.
  const [, spender, other] = await Promise.all([0, 1, 2].map((index) => node.getSigner(index)))
  if (!spender || !other) throw new Error('The chain has no accounts')
  const gold = await deploy(erc20, 'Gold', 'GOLD')
  const silver = await deploy(erc20, 'Silver', 'SLVR')
  const wrapped = await deploy(weth)
  await approve(gold, spender.address, MaxUint256)
  await approve(silver, other.address, parseEther('2.5'))
  await wrapped
    .connect(signer)
    .getFunction('deposit')
    .send({ value: parseEther('3') })
  await approve(wrapped, spender.address, parseEther('3'))
  // Spending 1 of the 3 approved WETH lowers the allowance to 2 without a new Approval event. The
  // app must therefore show 2 WETH, which the event alone wouldn't tell.
  await wrapped.connect(spender).getFunction('transferFrom')(owner, other.address, parseEther('1'))

  await page.getByRole('tab', { name: 'Approvals' }).click()
  // The approvals are grouped by spender: one token for the second account, and two, GOLD and
  // WETH, for the first.
  await page.getByText('Tokens: 1').waitFor()
  await page.getByText('Tokens: 2').click()
  await page.getByText('Unlimited').waitFor()
  await page.getByText('2 WETH').waitFor()

  // Without automatic mining the first revocation stays pending, which is the state that the
  // second attempt has to run into.
  await node.send('evm_setAutomine', [false])
  await press(page, 'Revoke the WETH approval')
  await press(page, 'Confirm')
  await page.getByText('Transaction submitted').waitFor()
  await page.getByText('Tokens: 2').click()
  await press(page, 'Revoke the WETH approval')
  await page.getByText('Waiting for your last payment').waitFor()
  await press(page, 'Close')
  // One block is mined by hand to carry out the waiting revocation, then mining goes back to
  // automatic, as the other tests on this chain need it.
  await node.send('evm_mine', [])
  await node.send('evm_setAutomine', [true])
  await expect.poll(() => readAllowance(wrapped, spender.address)).toBe(0n)
  await page.getByText('Tokens: 2').waitFor({ state: 'detached' })
  // GOLD was granted to the same spender, so its untouched allowance shows that only the WETH
  // approval was revoked.
  expect(await readAllowance(gold, spender.address)).toBe(MaxUint256)
  expect(errors).toEqual([])
  await close()
})

test('a token can’t make its revocation cost far more than was agreed to', async () => {
  const { page, owner, close, deploy, approve, readAllowance } = await openApprovals()
  const spender = (await node.getSigner(1)).address
  const plain = await deploy(erc20, 'Plain', 'PLN')
  const burning = await deploy(erc20, 'Burning', 'BRN')
  for (const token of [plain, burning]) await approve(token, spender, 7n)
  // The code is swapped only after the approval, which the ordinary contract could still record.
  // Storage stays as it was; from now on calls run the other code.
  await node.send('anvil_setCode', [await burning.getAddress(), oddTokens.burning])
  // Taken after both approvals, so whatever is added from here on was sent by the app.
  const before = await node.getTransactionCount(owner)

  await page.getByRole('tab', { name: 'Approvals' }).click()
  await page.getByText('Tokens: 2').waitFor()
  await press(page, 'Manage approvals')
  await page.getByRole('checkbox', { name: 'Select all' }).click()
  await press(page, 'Revoke (2)')
  // The sign belongs to the estimated cost; waiting for it keeps the second press from coming
  // before the estimate.
  await page.getByText('≈').waitFor()
  await press(page, 'Revoke (2)')
  await page.getByRole('dialog').getByRole('button', { name: 'Cancel' }).click()
  await press(page, 'Skip')
  await page.getByText('Revoked: 1 of 2').waitFor()
  expect(await readAllowance(plain, spender)).toBe(0n)
  // Two revocations were asked for, but the count rises by one: the plain token's was sent, and
  // the burning one's never reached the chain.
  expect(await node.getTransactionCount(owner)).toBe(before + 1)
  await close()
})

test('of five revocations the third is refused by its token, and the others are carried out', async () => {
  const { page, close, deploy, approve, readAllowance } = await openApprovals()
  const spender = (await node.getSigner(1)).address
  const tokens: BaseContract[] = []
  for (const name of ['A', 'B', 'C', 'D', 'E']) tokens.push(await deploy(erc20, `Token ${name}`, `TK${name}`))
  for (const token of tokens) await approve(token, spender, 7n)
  // Index 2 is the third token, C. It sits in the middle so that the two after it show that a
  // refusal doesn't stop the rest.
  await node.send('anvil_setCode', [await tokens[2]?.getAddress(), oddTokens.keeping])

  await page.getByRole('tab', { name: 'Approvals' }).click()
  await page.getByText('Tokens: 5').waitFor()
  await press(page, 'Manage approvals')
  await page.getByRole('checkbox', { name: 'Select all' }).click()
  await page.getByText('5 / 5').waitFor()
  await press(page, 'Revoke (5)')
  await page.getByText('Transactions: 5').waitFor()
  await page.getByText('≈').waitFor()
  await press(page, 'Revoke (5)')
  await page.getByText('Revoked: 4 of 5').waitFor()
  await page.getByText('The token doesn’t let you revoke this approval').waitFor()
  const kept = await Promise.all(tokens.map((token) => readAllowance(token, spender)))
  // The results keep the order of tokens. The third is whatever the swapped code answers, not the
  // 7 that was approved; the other four fell from 7 to 0.
  expect(kept).toEqual([0n, 0n, 18n, 0n, 0n])

  await press(page, 'Finish')
  await page.getByText('Tokens: 1', { exact: true }).waitFor()
  await page.getByRole('tab', { name: 'History' }).click()
  await page.getByText('Revoke').first().waitFor()
  // Counted once, without waiting, so the history must already be on screen; the line above sees
  // to that.
  expect(await page.getByText('Pending').count()).toBe(0)
  await close()
})

test('what a site may move on a network without a server is listed among all networks, and taken back', async () => {
  const { page, errors, close } = await openPhone({ url: app.url, sites })
  const confirm = page.getByTestId('page-footer-confirm')
  await createWallet(page)
  await addNetwork(page, { name: 'Other chain', nodeUrl: otherChain.url })
  await page.getByRole('button', { name: /^COIN/ }).waitFor()
  await page.getByRole('tab', { name: 'Browser' }).click()
  const site = await openInBrowser(page, 'https://shop.example/')
  const connecting = await askFromSite(site, 'eth_requestAccounts')
  await confirm.click()
  const [owner] = (await connecting.readAnswer()) as string[]

  const otherNode = openNode(otherChain.url)
  // The new account owns nothing on the second chain and needs coins there to pay the fees of the
  // approval and its revocation.
  await otherNode.send('anvil_setBalance', [owner, toQuantity(parseEther('1'))])
  const factory = new ContractFactory(erc20.abi, erc20.bytecode, await otherNode.getSigner(0))
  const gold = await factory.deploy('Gold', 'GOLD')
  // Any address can be a spender, so a second token contract stands in for the shop's.
  const spender = await (await factory.deploy('Shop', 'SHOP')).getAddress()
  const data = gold.interface.encodeFunctionData('approve', [spender, MaxUint256])
  // The approval goes through the app, unlike those made by impersonation above, so the device has
  // a chance to remember it.
  const approving = await askFromSite(site, 'eth_sendTransaction', [{ to: await gold.getAddress(), data }])
  await confirm.click()
  await approving.readAnswer()

  await page.getByTestId('browser-bar-home').click()
  await page.getByRole('tab', { name: 'Wallet' }).click()
  await page.getByRole('button', { name: 'Other chain' }).first().click()
  await page.getByText('All networks').last().click()
  await page.getByText('On Other chain, only tokens that you added are listed.').waitFor()
  await page.getByRole('tab', { name: 'NFTs' }).click()
  await page.getByText('The wallet can’t list NFTs on Other chain.').waitFor()
  await page.getByRole('tab', { name: 'Approvals' }).click()
  await page.getByText('Tokens: 1').click()
  await press(page, 'Revoke the GOLD approval')
  await press(page, 'Confirm')
  await page.getByText('Tokens: 1').waitFor({ state: 'detached' })
  await page.getByText('only approvals that this device remembers are listed').waitFor()
  expect(await gold.getFunction('allowance')(owner, spender)).toBe(0n)
  expect(errors).toEqual([])
  await close()
})
