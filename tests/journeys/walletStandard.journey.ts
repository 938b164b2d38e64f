/*
 * Lets a site on Sui and one on Aptos find the wallet, connect, have a message signed and be paid,
 * with the same steps for both. The site's script is bundled first and served from memory by a
 * local web server, beside simulated chains that record payments. The site starts each request,
 * the wallet's page confirms it, and the answer is read afterwards and compared with the address
 * or the chain's record.
 */
import { mkdtemp, readFile, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Frame } from 'playwright-core'
import { build } from 'vite'
import { expect, test } from 'vitest'
import { evmChain } from '../../device-host/chains/evm/evmChain'
import { createAptosChain } from '../support/aptos/createAptosChain'
import { createSuiChain } from '../support/sui/createSuiChain'
import { createWallet } from './support/createWallet'
import { openInBrowser } from './support/openInBrowser'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runWebSites, type SiteReply } from './support/runWebSites'

const buildSite = async () => {
  const outDir = await mkdtemp(join(tmpdir(), 'kelvra-site-'))
  const entry = 'tests/journeys/sites/walletStandard.ts'
  const lib = { entry, formats: ['iife' as const], name: 'site', fileName: () => 'site.js' }
  // Without the project's own Vite settings, the entry becomes a single classic script. What it
  // exports hangs on the global `site`, which the calls below rely on.
  await build({ configFile: false, publicDir: false, logLevel: 'error', build: { outDir, lib } })
  const script = await readFile(join(outDir, 'site.js'))
  // The script is in memory by now, so the folder can go before the server starts.
  await rm(outDir, { recursive: true })
  return script
}

const script = await buildSite()
const [sui, aptos] = [createSuiChain(), createAptosChain()]
/**
 * Any path but the script's gets the page. The script has to be a file of its own, as the policy
 * forbids inline ones.
 */
const sites = await runWebSites(({ path }): SiteReply =>
  path === '/site.js'
    ? { headers: { 'content-type': 'text/javascript' }, body: script }
    : {
        // As strict as sites are: no other script runs there.
        headers: { 'content-type': 'text/html', 'content-security-policy': "default-src 'self'" },
        body: '<!doctype html><title>Shop</title><h1>Shop</h1><script src="/site.js"></script>',
      },
)
const app = await runApp({
  chains: [evmChain(), sui.row, aptos.row],
  pageDir: process.env.PAGE_DIR ?? 'dist/page',
})

/** The answer can be read once the wallet's page is gone: until then the site stands still. */
const ask = async (site: Frame, work: string) => {
  await site.evaluate(`window.answer = site.chains.${work}().catch(String); 1`)
  return { readAnswer: () => site.evaluate<unknown>('answer') }
}

// The first value has to match the key in the site's script. The payments are the chain's live
// list, which grows as the test pays.
test.each([
  ['sui', 'Sui', '10', sui.ledger.payments, 'SUI'],
  ['aptos', 'Aptos', '100', aptos.payments, 'APT'],
] as const)(
  'a site of the chain %s finds the wallet, has a message signed and is paid',
  async (name, network, balance, payments, symbol) => {
    const paidBefore = payments.length
    const { page, errors, close } = await openPhone({ url: app.url, sites })
    await createWallet(page)
    await page.getByRole('button', { name: 'Local test chain' }).last().click()
    await page.getByText(network, { exact: true }).click()
    // The new wallet has no address on this chain until one is created, and the balance can be
    // shown only then.
    await page.getByRole('button', { name: 'Create address' }).last().click()
    await page.getByText(balance, { exact: true }).first().waitFor()
    await page.getByRole('tab', { name: 'Browser' }).click()
    const site = await openInBrowser(page, 'https://shop.example/')
    const confirm = page.getByTestId('page-footer-confirm')

    const connecting = await ask(site, `${name}.connect`)
    await confirm.click()
    const address = await connecting.readAnswer()
    expect(address).toMatch(/^0x[\da-f]{64}$/)

    const signing = await ask(site, `${name}.signMessage`)
    await page.getByText(/Welcome/).waitFor()
    await confirm.click()
    // The two chains answer in different ways, either with the signer's address or with true; both
    // are accepted.
    expect([address, true]).toContain(await signing.readAnswer())

    const paying = await ask(site, `${name}.pay`)
    await page.getByText(`-1.5 ${symbol}`).waitFor()
    await confirm.click()
    const txid = await paying.readAnswer()
    // Lists must be equally long to match, so this demands exactly one new payment, with the id
    // that the site was told.
    expect(payments.slice(paidBefore)).toMatchObject([{ txid }])
    expect(errors).toEqual([])
    await close()
  },
)
