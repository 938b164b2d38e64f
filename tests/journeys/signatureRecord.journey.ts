/*
 * Sends one payment, signs 25 notes, and then checks how the signature record lists them. The
 * payment must come up when the record opens, and the notes under the Messages tab, newest first
 * and without repeats. The list is scrolled to its end both with a search and after clearing it,
 * since a filter must not lose or double entries.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { fillInSend } from './support/fillInSend'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { seeAbove } from './support/seeAbove'

const app = await runApp()

/** The names of rows begin with their titles. */
const press = (page: Page, name: string) => page.getByRole('button', { name: new RegExp(`^${name}`) }).click()

/**
 * Runs from Note 1. to Note 25.; the full stop keeps Note 1. from also matching Note 10. or Note
 * 19.
 */
const notes = Array.from({ length: 25 }, (_, index) => `Note ${index + 1}.`)

const signNotes = async (page: Page) => {
  await press(page, 'More')
  await press(page, 'Sign or verify a message')
  const signIn = 'bank.example wants you to sign in with your Ethereum account:'
  // What the keyboard of a small phone leaves free.
  await page.setViewportSize({ width: 320, height: 318 })
  await page.getByRole('textbox', { name: 'Message' }).fill(signIn)
  await seeAbove({
    text: page.getByText(/^Whoever asks for this gets into your account at bank\.example/),
    button: page.getByRole('button', { name: 'Sign', exact: true }),
  })
  await page.setViewportSize({ width: 390, height: 844 })
  for (const note of notes) {
    await page.getByRole('textbox', { name: 'Message' }).fill(note)
    await page.getByRole('button', { name: 'Sign', exact: true }).click()
    await page.getByTestId('message-signature').waitFor()
  }
  await page.goBack()
}

const scrollToEnd = async (page: Page) => {
  // Wheel events go to whatever lies under the mouse, so the pointer must rest on the list first.
  await page.getByText('Note 25.').hover()
  await expect
    .poll(async () => {
      // Each round of the poll scrolls 600 pixels further, until the oldest note is in view.
      await page.mouse.wheel(0, 600)
      return page.getByText('Note 1.', { exact: true }).isVisible()
    })
    .toBe(true)
}

test('what was signed is there once, the newest first, also after a filter', async () => {
  const { page, errors, close } = await openPhone({ url: app.url })
  await createWallet(page)
  await fillInSend(page, { amount: '1.5' })
  await press(page, 'Next')
  await press(page, 'Confirm')
  await page.getByRole('status').first().waitFor()
  await press(page, 'Close')
  await signNotes(page)

  await press(page, 'Settings')
  await press(page, 'Security')
  await press(page, 'Signature record')
  await page.getByRole('button', { name: /Send -1\.5 ETH/ }).waitFor()
  await page.getByRole('tab', { name: 'Messages' }).click()

  const search = page.getByRole('textbox', { name: 'Search by address' })
  // Addresses begin with 0x, so this prefix fits them all, provided that the search ignores case.
  await search.fill('0X')
  await scrollToEnd(page)
  await search.fill('')
  await page.getByText('Note 25.').waitFor()
  await scrollToEnd(page)
  // A window that has room for all of them.
  await page.setViewportSize({ width: 390, height: 4000 })
  // Equality with the reversed list, Note 25. down to Note 1., fails on a missing, doubled or
  // misplaced note.
  await expect.poll(() => page.getByText(/^Note \d+\.$/).allTextContents()).toEqual(notes.toReversed())
  await page.setViewportSize({ width: 390, height: 844 })

  await press(page, 'All networks')
  await press(page, 'Local test chain')
  // The signed messages aren't listed under a single network, so choosing one empties this tab.
  await page.getByRole('tabpanel', { name: 'Messages' }).getByText('No results').waitFor()
  expect(errors).toEqual([])
  await close()
})
