import { Transaction } from '@scure/btc-signer'
import type { Frame, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { evmChain } from '../../device-host/chains/evm/evmChain'
import { tbtcChain } from '../../device-host/chains/tbtc/tbtcChain'
import { createInvoice } from '../support/lightning/createInvoice'
import { SimulatedLightningService } from '../support/lightning/SimulatedLightningService'
import { SimulatedLnurlService } from '../support/lightning/SimulatedLnurlService'
import { answerLightning } from './support/answerLightning'
import { createWallet } from './support/createWallet'
import { openInBrowser } from './support/openInBrowser'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runWebSites } from './support/runWebSites'

const lightning = new SimulatedLightningService()
const shop = new SimulatedLnurlService({ lightning })
const app = await runApp({
  pageDir: '/tmp/btcln/page',
  chains: [evmChain(), tbtcChain({ blockTime: 1 }), lightning.chain],
})
const sites = await runWebSites()

/** Calls what the site finds in its page, such as "webln.enable". The answer can be read once the wallet's page is gone. */
const callFrom = async (site: Frame, path: string, ...args: unknown[]) => {
  await site.evaluate(
    ([names, given]) => {
      const method = names.pop() ?? ''
      const provider = names.reduce((found, name) => Reflect.get(found, name), window as object)
      const answer: Promise<unknown> = Reflect.get(provider, method)(...given)
      Object.assign(window, { answer: answer.catch(({ code, message }) => `${code} ${message}`) })
    },
    [path.split('.'), args] as const,
  )
  return { readAnswer: () => site.evaluate<unknown>('answer') }
}
let shots = 0
const shoot = async (page: Page, name: string) => {
  const dir = '/tmp/btcln/shots'
  const { mkdirSync, writeFileSync } = await import('node:fs')
  mkdirSync(dir, { recursive: true })
  const session = await page.context().newCDPSession(page)
  for (const [width, height] of [[390, 844], [320, 568]]) {
    for (const colorScheme of ['light', 'dark'] as const) {
      await page.setViewportSize({ width, height })
      await page.emulateMedia({ colorScheme })
      await page.waitForTimeout(350)
      const { data } = await session.send('Page.captureScreenshot')
      writeFileSync(`${dir}/${String(shots).padStart(2, '0')}-${name}-${width}-${colorScheme}.png`, Buffer.from(data, 'base64'))
    }
  }
  shots += 1
  await page.setViewportSize({ width: 390, height: 844 })
}

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()

test('scratch', async () => {
  const { page, errors } = await openPhone({ url: app.url, sites })
  page.setDefaultTimeout(8000)
  await answerLightning({ page, lightning, shop })
  await createWallet(page)
  await press(page, 'Local test chain')
  await page.getByText('Local test Bitcoin').click()
  await press(page, 'Create address')
  await page.getByText('TBTC').first().waitFor()
  await press(page, 'Local test Bitcoin')
  await page.getByText('Lightning Network', { exact: true }).click()
  await press(page, 'Create address')
  await page.getByText('100,000', { exact: true }).waitFor()
  await page.getByRole('tab', { name: 'Browser' }).click()
  const site = await openInBrowser(page, 'https://shop.example/')
  const confirm = page.getByTestId('page-footer-confirm').last()
  const answerOf = async (asked: { readAnswer: () => Promise<unknown> }) =>
    Promise.race([asked.readAnswer(), new Promise((resolve) => setTimeout(() => resolve('SILENT'), 9000))])
  const step = async (name: string, work: () => Promise<unknown>) => {
    try {
      console.log(name, JSON.stringify(await work()))
    } catch (error) {
      console.log('FAILED', name, String(error).slice(0, 600))
      await shoot(page, `failed-${name}`)
      await page.goBack().catch(() => undefined)
    }
  }
  const ask = async (name: string, path: string, ...args: unknown[]) =>
    step(name, async () => {
      const asked = await callFrom(site, path, ...args)
      await page.waitForTimeout(2200)
      await shoot(page, name)
      await confirm.click()
      return answerOf(asked)
    })
  await step('refused', async () => {
    const asked = await callFrom(site, 'kelvra.btc.requestAccounts')
    const answer = await asked.readAnswer()
    await press(page, 'Settings')
    await page.getByRole('switch', { name: 'Fresh Bitcoin addresses' }).click()
    await page.goBack()
    return answer
  })
  await ask('btc-connect', 'kelvra.btc.requestAccounts')
  await ask('btc-send', 'kelvra.btc.sendBitcoin', 'mipcBbFg9gMiCh81Kj8tqqdgoZub1ZJRfn', 30_000_000, { feeRate: 7 })
  await ask('btc-message', 'kelvra.btc.signMessage', 'Good day')
  await step('btc-psbt', async () => {
    const read = async (path: string, ...args: unknown[]) => (await callFrom(site, path, ...args)).readAnswer()
    const [address] = (await read('kelvra.btc.getAccounts')) as string[]
    await page.waitForTimeout(2500)
    const utxos = await read('kelvra.btc.getUtxos', address, 1)
    const [utxo] = utxos as { txid: string; vout: number; value: number; scriptPubKey: string }[]
    const script = Buffer.from(utxo.scriptPubKey, 'hex')
    const write = (sighashType: number | undefined, amount: number, to = script) => {
      const psbt = new Transaction()
      const witnessUtxo = { script, amount: BigInt(utxo.value) }
      psbt.addInput({ txid: utxo.txid, index: utxo.vout, witnessUtxo, sighashType })
      psbt.addOutput({ script: to, amount: BigInt(amount) })
      return Buffer.from(psbt.toPSBT()).toString('hex')
    }
    const friend = Buffer.from('001414c2a1a3b4b2c2e3d4f5a6b7c8d9eaf0b1c2d3e4', 'hex')
    await ask('psbt-sale', 'kelvra.btc.signPsbt', write(0x83, 150_000_000))
    await ask('psbt-plain', 'kelvra.btc.signPsbt', write(undefined, utxo.value - 5000, friend))
    return utxo
  })
  await ask('ln-enable', 'webln.enable')
  await ask('ln-invoice', 'webln.makeInvoice', { defaultAmount: 700, minimumAmount: 100, maximumAmount: 5000, defaultMemo: 'Lunch' })
  await ask('ln-invoice-fixed', 'webln.makeInvoice', 1500)
  await ask('ln-pay', 'webln.sendPayment', createInvoice({ millisatoshis: 1_500_000, description: 'Bread' }).paymentRequest)
  await step('ln-pay-free', async () => {
    const asked = await callFrom(site, 'webln.sendPayment', createInvoice({ description: 'Tip' }).paymentRequest)
    await page.getByRole('textbox', { name: 'Amount' }).fill('500')
    await shoot(page, 'ln-free')
    await press(page, 'Next')
    await page.getByText('-500 sats').waitFor()
    await page.waitForTimeout(800)
    await confirm.click()
    return answerOf(asked)
  })
  await step('lnurl-pay', async () => {
    const asked = await callFrom(site, 'webln.lnurl', 'lnurlp://pay.example.com/.well-known/lnurlp/barista')
    await page.getByRole('textbox', { name: 'Amount' }).fill('2000')
    await shoot(page, 'lnurl-pay')
    await press(page, 'Next')
    await page.getByText('-2,000 sats').waitFor()
    await shoot(page, 'lnurl-pay-confirm')
    await press(page, 'Confirm')
    return answerOf(asked)
  })
  await ask('lnurl-login', 'webln.lnurl', shop.createLogin())
  await ask('lnurl-withdraw', 'webln.lnurl', shop.withdrawUrl)
  console.log(errors)
  expect(1).toBe(1)
})
