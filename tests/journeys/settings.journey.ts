import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { startChain, type RunningChain } from '../../device-host/chain/startChain'
import { createWallet, passcode } from './support/createWallet'
import { closePhones, openPhone } from './support/openPhone'
import { startApp } from './support/startApp'

const chainId = 900
let app: Awaited<ReturnType<typeof startApp>>
let stateDir: string
let otherChain: RunningChain

beforeAll(async () => {
  stateDir = await mkdtemp(join(tmpdir(), 'kelvra-node-'))
  ;[app, otherChain] = await Promise.all([startApp({ pageDir: "/tmp/setg/dist/page" }), startChain({ stateDir, chainId })])
})
afterAll(async () => {
  await closePhones()
  await Promise.all([app.stop(), otherChain.stop()])
  await rm(stateDir, { recursive: true })
})

/** A row's name begins with its title. */
const press = (page: Page, title: string) =>
  page.getByRole('button', { name: new RegExp(`^${title}`) }).click()

const openSettings = async () => {
  const phone = await openPhone({ url: app.url, colorScheme: 'light' })
  await createWallet(phone.page, { isBackedUp: false })
  await press(phone.page, 'Settings')
  return phone
}

const enter = async (page: Page, digits: string) => {
  await page.getByRole('dialog').getByRole('textbox').focus()
  await page.keyboard.type(digits)
}

test('language, theme and currency stay after the app was closed', async () => {
  const { page, errors, close } = await openSettings()
  await press(page, 'Preferences')
  const background = () => page.evaluate(() => getComputedStyle(document.body).backgroundColor)
  const light = await background()
  await press(page, 'Theme')
  await page.getByRole('radio', { name: 'Dark' }).click()
  await expect.poll(background).not.toBe(light)

  await press(page, 'Currency')
  await page.getByRole('radio', { name: 'EUR' }).click()
  await page.goBack()
  await page.getByRole('button', { name: 'Currency EUR' }).waitFor()

  await press(page, 'Language')
  await page.getByRole('radio', { name: 'Deutsch' }).click()
  await page.getByRole('textbox').waitFor()
  await page.reload()
  await page.getByRole('textbox').focus()
  await page.keyboard.type(passcode)
  expect(await background()).not.toBe(light)
  await page.getByText('EUR').waitFor()
  await page.getByText('Deutsch').waitFor()
  expect(errors).toEqual([])
  await close()
})
