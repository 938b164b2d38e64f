import erc20 from '@openzeppelin/contracts/build/contracts/ERC20PresetFixedSupply.json'
import { ContractFactory, JsonRpcProvider, parseEther } from 'ethers'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runChain } from './support/runChain'

const chain = await runChain()
const app = await runApp({ nodeUrl: chain.url })

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()
const findToken = async (page: Page, address: string) => {
  await press(page, 'Manage tokens')
  await page.getByPlaceholder('Search name or contract address').fill(address)
  return page.getByRole('switch', { name: 'USDX' })
}

test('a token is listed by its contract address, followed on its own page and hidden again', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  const node = new JsonRpcProvider(chain.url, undefined, { cacheTimeout: -1 })
  const issuer = await node.getSigner(0)
  const supply = ['Example Dollar', 'USDX', parseEther('1000'), issuer.address]
  const token = await new ContractFactory(erc20.abi, erc20.bytecode, issuer).deploy(...supply)
  const tokenAddress = await token.getAddress()

  await createWallet(page)
  await page.getByText('100', { exact: true }).waitFor()
  const toggle = await findToken(page, tokenAddress)
  expect(await toggle.isChecked()).toBe(false)
  await toggle.click()
  await expect.poll(() => toggle.isChecked()).toBe(true)
  await press(page, 'Close')

  await page.getByText('USDX', { exact: true }).click()
  await page.getByText('0 USDX', { exact: true }).waitFor()
  await press(page, 'Receive')
  const address = await page.getByText(/^0x[0-9a-f]{40}$/i).textContent()
  await press(page, 'Close')
  await token.getFunction('transfer')(address, parseEther('25'))
  await press(page, 'Close')
  await page.getByRole('button', { name: /^USDX/ }).click()
  await page.getByText('25 USDX', { exact: true }).waitFor()
  await page.getByText('+25 USDX').click()
  await page.getByText('Success').waitFor()
  await press(page, 'Back')
  await press(page, 'Close')

  await (await findToken(page, tokenAddress)).click()
  await press(page, 'Close')
  await page.getByRole('button', { name: /^USDX/ }).waitFor({ state: 'detached' })
  expect(errors).toEqual([])
  await close()
})
