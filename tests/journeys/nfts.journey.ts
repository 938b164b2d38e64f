/*
 * Mints tokens of three contracts to a new wallet, then looks at them, sends two of them on and
 * reads the history. The contracts are deployed straight on the test chain, past the app, and the
 * results are read back from there as well as from the page. The wallet's address is taken from a
 * request the page makes, so that request has to be awaited before anything can be minted.
 */
import erc1155 from '@openzeppelin/contracts/build/contracts/ERC1155PresetMinterPauser.json'
import erc721 from '@openzeppelin/contracts/build/contracts/ERC721PresetMinterPauserAutoId.json'
import { ContractFactory } from 'ethers'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { friend } from './support/fillInSend'
import { openNode } from './support/openNode'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runChain } from './support/runChain'

const chain = await runChain()
const app = await runApp({ nodeUrl: chain.url })

/**
 * Several buttons of one name can be in the document at once, and the last of them is pressed.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()

/**
 * Gives the token's metadata as a data URL, with the picture as another one inside it. The ERC-721
 * contract appends the token's number to its base address, and the closing `#` turns that into a
 * fragment: number 0 ends in `#0`, and the JSON before it stays whole. A `#` inside the data is
 * escaped by the encoding.
 */
const describe = (name: string, colour: string, more = '') => {
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9"><path fill="${colour}" d="M0 0h9v9H0z"/>${more}</svg>`
  const image = `data:image/svg+xml,${encodeURIComponent(picture)}`
  return `data:application/json,${encodeURIComponent(JSON.stringify({ name, image }))}#`
}

test('NFTs arrive, show their pictures and are sent on, and the history names them', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  // The wait begins before the wallet is made, or the request could pass unnoticed.
  const asked = page.waitForRequest('**/account/token/list*')
  await createWallet(page)
  const { accountAddress } = (await asked).postDataJSON()
  const node = openNode(chain.url)
  const issuer = await node.getSigner(0)
  const deploy = ({ abi, bytecode }: { abi: object[]; bytecode: string }, ...args: string[]) =>
    new ContractFactory(abi, bytecode, issuer).deploy(...args)
  const moons = await deploy(erc721, 'Moons', 'MOON', describe('Full moon', 'silver'))
  const stars = await deploy(erc1155, describe('Star', 'gold'))
  // A picture with HTML in it. This one appears after a press on "Show picture", while those of
  // the other two tokens load without one.
  const html =
    '<foreignObject width="9" height="9"><p xmlns="http://www.w3.org/1999/xhtml">Member</p></foreignObject>'
  const cards = await deploy(erc721, 'Cards', 'CARD', describe('Card', 'silver', html))
  // This contract numbers its tokens itself, starting at 0, which is why `ownerOf` is asked about
  // 0 below.
  await moons.getFunction('mint')(accountAddress)
  // Five pieces of token 7, with no extra data.
  await stars.getFunction('mint')(accountAddress, 7, 5, '0x')
  await cards.getFunction('mint')(accountAddress)

  // Starts and ends at the list of NFTs, so calls can follow one another. Without `amount` that
  // field is left alone, as for a token that exists once.
  const sendOn = async ({ name, amount }: { name: string; amount?: string }) => {
    await page.getByRole('button', { name }).click()
    const picture = page.getByRole('img', { name }).last()
    // `naturalWidth` is 0 as long as a picture isn't loaded or can't be drawn, so a broken one
    // fails here.
    await expect
      .poll(() => picture.evaluate((image: HTMLImageElement) => image.naturalWidth))
      .toBeGreaterThan(99)
    await press(page, 'Send')
    await page.getByRole('textbox', { name: 'Recipient' }).fill(friend)
    if (amount) await page.getByRole('textbox', { name: 'Amount' }).fill(amount)
    await press(page, 'Next')
    await press(page, 'Confirm')
    await page.getByRole('status').getByText('Success').waitFor()
    await press(page, 'Back')
    await press(page, 'Close')
  }
  await page.getByRole('tab', { name: 'NFTs' }).click()
  await page.getByRole('button', { name: 'Card' }).click()
  await press(page, 'Show picture')
  const card = page.getByRole('img', { name: 'Card' }).last()
  await expect.poll(() => card.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBeGreaterThan(99)
  await press(page, 'Close')
  await sendOn({ name: 'Full moon' })
  await sendOn({ name: 'Star', amount: '3' })
  expect(await moons.getFunction('ownerOf')(0)).toBe(friend)
  // The chain's numbers arrive as bigints, so a plain 3 wouldn't be equal.
  expect(await stars.getFunction('balanceOf')(friend, 7)).toBe(3n)

  // Five pieces came and three went, so two are left. The moon was a single token, and its button
  // goes away altogether.
  await page.getByText('×2').waitFor()
  await page.getByRole('button', { name: 'Full moon' }).waitFor({ state: 'detached' })
  await page.getByRole('tab', { name: 'History' }).click()
  // Both directions must be there: what was minted and what was sent on. Each entry is awaited by
  // itself, so their order isn't checked.
  for (const change of ['-3 Star', '-1 Full moon', '+5 Star', '+1 Full moon']) {
    await page.getByText(change).waitFor()
  }
  expect(errors).toEqual([])
  await close()
})
