/*
 * Lets a site in the wallet's browser call the `nostr` object and checks the results with an
 * independent library. A call takes two steps, because the wallet covers the site while it asks
 * the user: `ask` starts it, the test answers on the wallet's page, and `readAnswer` fetches the
 * result. The public key from the first call is what the later signatures and messages are
 * measured against.
 */
import { generateSecretKey, getPublicKey, nip04, verifyEvent } from 'nostr-tools'
import type { VerifiedEvent } from 'nostr-tools'
import type { Frame } from 'playwright-core'
import { expect, test } from 'vitest'
import { evmChain } from '../../device-host/chains/evm/evmChain'
import { createNostrChain } from '../support/createNostrChain'
import { createWallet } from './support/createWallet'
import { openInBrowser } from './support/openInBrowser'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { runWebSites } from './support/runWebSites'

/**
 * `PAGE_DIR` points the test at another build of the page. An empty value counts as set, since
 * `??` replaces just a missing one.
 */
const app = await runApp({
  chains: [evmChain(), createNostrChain().row],
  pageDir: process.env.PAGE_DIR ?? 'dist/page',
})
const sites = await runWebSites()

/** The answer can be read once the wallet's page is gone: until then the site stands still. */
const ask = async (site: Frame, call: string) => {
  // The closing `1` makes the script return at once; a promise as its last value would be waited
  // for. A refusal turns into its code, so it can be read like an answer. There is a single
  // `answer` in the site, so each has to be read before the next call.
  await site.evaluate(`window.answer = nostr.${call}.catch(({ code }) => code); 1`)
  return { readAnswer: () => site.evaluate<unknown>('answer') }
}

test('a Nostr client gets the user’s key, signs with it, asked or not, and hears why it can’t', async () => {
  const { page, errors, close } = await openPhone({ url: app.url, sites })
  await createWallet(page)
  await page.getByRole('tab', { name: 'Browser' }).click()
  const site = await openInBrowser(page, 'https://client.example/')
  const confirm = page.getByTestId('page-footer-confirm')

  const connecting = await ask(site, 'getPublicKey()')
  // New wallets have no Nostr key yet.
  await page.getByRole('button', { name: 'Create address' }).click()
  await page.getByRole('button', { name: 'Create address' }).waitFor({ state: 'detached' })
  await confirm.click()
  const pubkey = String(await connecting.readAnswer())

  const write = (content: string) =>
    ask(site, `signEvent(${JSON.stringify({ kind: 1, created_at: 1_700_000_000, tags: [], content })})`)
  // The text holds a character that reverses the reading direction and 80 line breaks. The page
  // must spell the character out, which `String.raw` matches as a backslash and letters.
  const writing = await write(`Good \u202eyad${'\n'.repeat(80)}to you`)
  await page.getByText('Publish a note').waitFor()
  await page.getByText(String.raw`Good \u202eyad`).waitFor()
  // With the box ticked, later notes are signed unasked: "Again" below is answered without a
  // press.
  await page.getByRole('checkbox').click()
  await page.getByRole('button', { name: 'Approve' }).click()
  const event = (await writing.readAnswer()) as VerifiedEvent
  // `verifyEvent` proves that the signature fits the event, but not whose it is, so the key is
  // compared as well.
  expect([verifyEvent(event), event.pubkey]).toEqual([true, pubkey])
  expect(verifyEvent((await (await write('Again')).readAnswer()) as VerifiedEvent)).toBe(true)

  const friendKey = generateSecretKey()
  const encrypting = await ask(site, `nip04.encrypt('${getPublicKey(friendKey)}', 'Hi')`)
  // Read from the friend's side, with the friend's secret key and the user's public one. This
  // fails if the wallet encrypted with another key than the one it gave out.
  expect(nip04.decrypt(friendKey, pubkey, String(await encrypting.readAnswer()))).toBe('Hi')

  // The friend encrypts for the user, and the site hands the wallet the friend's public key as the
  // other side.
  const read = (text: string) =>
    ask(site, `nip04.decrypt('${getPublicKey(friendKey)}', '${nip04.encrypt(friendKey, pubkey, text)}')`)
  const reading = await read('Only for you')
  await page.getByText('can read all your private Nostr messages').waitFor()
  await page.getByRole('button', { name: 'Approve' }).click()
  expect(await reading.readAnswer()).toBe('Only for you')
  // One approval covers later messages too, this time without a box to tick.
  expect(await (await read('This, too')).readAnswer()).toBe('This, too')

  // Sixty-four hex digits, or 32 bytes: the length of a hash, with nothing readable to show the
  // user.
  const signing = await ask(site, `signSchnorr('${'ab'.repeat(32)}')`)
  await page.getByText('can’t show what this data stands for').waitFor()
  await page.goBack()
  // Going back counts as a refusal, and 4001 is the code that wallets use for a request the user
  // rejected.
  expect(await signing.readAnswer()).toBe(4001)
  expect(errors).toEqual([])
  await close()
})
