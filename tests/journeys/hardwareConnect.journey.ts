/*
 * Runs a device host in this process against a local chain, while a simulated device in a second
 * window answers the app's questions. `connect` brings both windows to the first question and
 * leaves it open, so each test decides how it is answered. One test goes on to the address, a
 * message and payments across a restart, the other takes the question back and then meets a
 * counterfeit. `host` is replaced at the restart, so the helpers read it anew with each call.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { JsonRpcProvider, verifyMessage } from 'ethers'
import type { Page } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { evmChain } from '../../device-host/chains/evm/evmChain'
import { startDeviceHost } from '../../device-host/startDeviceHost'
import { waitForWallet } from './support/createWallet'
import { enterPin } from './support/enterPin'
import { friend } from './support/fillInSend'
import { closePhones, openPhone } from './support/openPhone'
import { runChain } from './support/runChain'

const chain = await runChain()
const node = new JsonRpcProvider(chain.url)
const stateDir = await mkdtemp(join(tmpdir(), 'kelvra-hardware-'))
/**
 * Port 0 lets the system pick a free one. A restart passes the port it had, so the page's address
 * stays valid, and the shared folder keeps the host's state.
 */
const startHost = (port = 0) =>
  startDeviceHost({
    port,
    stateDir,
    pageDir: 'dist/page',
    chains: [evmChain({ nodeUrl: chain.url })],
  })
let host = await startHost()
// The order matters: the pages go before the host they talk to, and the folder goes last, when the
// host no longer needs it.
afterAll(async () => {
  await closePhones()
  await host.stop()
  node.destroy()
  await rm(stateDir, { recursive: true, force: true })
})

/**
 * Upper and lower case are its checksum. `verifyMessage` gives the same spelling, so the two can
 * be compared as they are.
 */
const address = '0x9858EfFD232B4033E47d90003D41EC34EcaEda94'
/**
 * Counts what this account has sent, so a rise by one means exactly one payment.
 */
const countSent = () => node.getTransactionCount(address)

const press = async (page: Page, ...names: (string | RegExp)[]) => {
  for (const name of names) await page.getByRole('button', { name, exact: true }).last().click()
}

/** As far as the device's first question. */
const connect = async () => {
  const phone = await openPhone({ url: host.createAddress(), reducedMotion: 'reduce' })
  const { page } = phone
  const opening = page.context().waitForEvent('page')
  await press(page, 'Get started', /^Add an existing wallet/, /^Hardware wallet/, 'Kelvra Ulvo')
  await press(page, 'Open the simulated device')
  const device = await opening
  await press(page, /^Ulvo/)
  await device.getByText('Prove that this device is genuine').waitFor()
  return { ...phone, device }
}

/** From the home tab, as soon as it knows that there is one token only. */
const fillIn = async (page: Page, amount: string) => {
  // A full load, so that after a restart the page comes from the new host.
  await page.goto(host.url)
  await page.getByText('ETH', { exact: true }).first().waitFor()
  await press(page, 'Send')
  await page.getByRole('textbox', { name: 'Recipient' }).fill(friend)
  await page.getByRole('textbox', { name: 'Amount' }).fill(amount)
  await press(page, 'Next', 'Confirm')
}

test('a device proves its address, signs and pays, also after a restart', async () => {
  const { page, device, errors, close } = await connect()
  // Answers the first question, then enters a wrong PIN on purpose.
  await press(device, 'Confirm', '9', '9', '9', '9', 'Confirm')
  await page.getByText('Incorrect PIN').waitFor()
  await press(page, 'Try again')
  await enterPin(device)
  await waitForWallet(page)
  await page.getByText('0x9858…da94').waitFor()

  await press(page, 'Receive', /^Receive from another wallet/, 'Verify on device')
  // Both screens have to show the full address, as comparing them is the point of this step.
  for (const one of [device, page]) await one.getByText(address).waitFor()
  await press(device, 'Confirm')
  await page.getByRole('button', { name: 'Copy address' }).last().waitFor()
  await page.goto(host.url)

  await press(page, 'More', /^Sign or verify a message/)
  await page.getByRole('textbox', { name: 'Message' }).fill('Hello')
  await press(page, 'Sign')
  await device.getByText('Hello').waitFor()
  await press(device, 'Confirm')
  const signature = await page.getByTestId('message-signature').innerText()
  // The signature is the last piece of the text when it is split at white space.
  expect(verifyMessage('Hello', signature.split(/\s+/).at(-1) ?? '')).toBe(address)

  const before = await countSent()
  await fillIn(page, '1')
  await device.getByText(friend).waitFor()
  await press(device, 'Reject')
  // The button is enabled again once the refusal has arrived. Counting earlier could miss a
  // payment that is still on its way.
  await page.getByRole('button', { name: 'Confirm', disabled: false }).waitFor()
  expect(await countSent()).toBe(before)
  // Sends the same form again, so a refusal must not have used it up.
  await press(page, 'Confirm')
  await press(device, 'Confirm')
  await expect.poll(countSent).toBe(before + 1)
  // The app still steps through its history until this page stands, which would cancel a visit.
  await page.getByRole('status').getByText('Success').waitFor()

  await host.stop()
  host = await startHost(host.port)
  await fillIn(page, '2')
  await device.getByText(friend).waitFor()
  await press(device, 'Confirm')
  // Two more than at the start: one payment before the restart and one after it, with the refused
  // one left out.
  await expect.poll(countSent).toBe(before + 2)
  // The page may ask while the host is away, and once with the token of the host before.
  expect(errors.filter((error) => !/ERR_CONNECTION_REFUSED|403 \(Forbidden\)/.test(error))).toEqual([])
  await close()
})

test('who leaves takes the question back, and a counterfeit gets no wallet', async () => {
  const { page, device, errors, close } = await connect()
  await press(page, 'Back')
  // The question has to leave the device too, not only the page.
  await device.getByText('Prove that this device is genuine').waitFor({ state: 'detached' })

  await device.getByRole('switch', { name: 'Counterfeit' }).click()
  await press(page, /^Ulvo/)
  // A refusal on the device can be repeated, while the confirmed check of a counterfeit ends the
  // way.
  await press(device, 'Reject')
  await press(page, 'Check again')
  await press(device, 'Confirm')
  await page.getByText('This isn’t a genuine device').waitFor()
  // Only a button without text and the contact are left, so nothing leads on to a wallet.
  expect(await page.getByRole('button').allTextContents()).toEqual(['', 'Contact us'])
  expect(errors).toEqual([])
  await close()
})
