/*
 * Drives the app in a browser to check how its address book guards who gets paid. One running app
 * serves the tests, while each opens its own phone through openWalletWithAnn, which creates a
 * wallet, saves one contact behind the passcode and reloads, so that what follows has to read the
 * book from storage. From there the tests pick that contact in the send form, alter the stored
 * book from outside, switch on the allow list, or cut passcode changes short by reloading.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { createWallet, passcode } from './support/createWallet'
import { friend } from './support/fillInSend'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { seeAbove } from './support/seeAbove'
import { unlock } from './support/unlock'

const app = await runApp()

/** The names of rows begin with their titles. */
const press = (page: Page, name: string) => page.getByRole('button', { name: new RegExp(`^${name}`) }).click()

/**
 * Typed keys go to whatever has the focus, so the dialog's box is focused first. Waiting until the
 * dialog is gone makes one that stays open fail here, and keeps the next press off a page that is
 * still covered.
 */
const confirmByPasscode = async (page: Page) => {
  const question = page.getByRole('dialog', { name: 'Enter your passcode' })
  await question.getByRole('textbox').focus()
  await page.keyboard.type(passcode)
  await question.waitFor({ state: 'detached' })
}

/**
 * What comes back is a locator, which is looked up anew at each use, so callers can go on using it
 * while the form redraws.
 */
const openSendForm = async (page: Page) => {
  await page.getByText('100', { exact: true }).waitFor()
  await page.getByRole('button', { name: 'Send', exact: true }).click()
  return page.getByRole('textbox', { name: 'Recipient' })
}

const openContacts = async (page: Page) => {
  await press(page, 'Choose from contacts')
  await press(page, 'Address book')
}

/** From the home tab back to it, with the test chain's friend as Ann. */
const openWalletWithAnn = async () => {
  const phone = await openPhone({ url: app.url })
  const { page } = phone
  await createWallet(page)
  await press(page, 'Settings')
  await press(page, 'Preferences')
  await press(page, 'Address book')
  await press(page, 'Got it')
  await press(page, 'Add address')
  const name = page.getByRole('textbox', { name: 'Name' })
  // One letter past the limit of 24 brings up the warning. The next fill replaces the whole text,
  // so the entry is saved as Ann.
  await name.fill('A'.repeat(25))
  await page.getByText('Use at most 24 characters').waitFor()
  await name.fill('Ann')
  await page.getByRole('textbox', { name: 'Address' }).fill(friend)
  await press(page, 'Save')
  await confirmByPasscode(page)
  // The press waits for Ann's row to be listed, so the reload below doesn't overtake the save.
  await press(page, 'Ann')
  await page.goto(app.url)
  await unlock(page)
  return phone
}

/** As a program could that reads and writes the browser's files. */
const forgeAddress = (page: Page) =>
  page.evaluate(
    () =>
      new Promise<void>((resolve) => {
        const opening = indexedDB.open('KelvraKeyValues')
        opening.onsuccess = () => {
          // The get and the put share one transaction, which stays open because the put is
          // requested inside the get's success handler.
          const change = opening.result.transaction('values', 'readwrite')
          const values = change.objectStore('values')
          const book = 'simple_db_v5:addressBookItems'
          const reading = values.get(book)
          // Only the first match is replaced, by a text of the same ten characters, so the stored
          // entry keeps its length and differs in eight digits of one address.
          reading.onsuccess = () =>
            values.put(String(reading.result).replace('0x70997970', '0x66666666'), book)
          // Resolving when the transaction completes, and not when the put succeeds, means that
          // the change is committed before the app is asked to read the book again.
          change.oncomplete = () => {
            opening.result.close()
            resolve()
          }
        }
      }),
  )

test('a saved recipient is filled in by name, and one that somebody else changed is never offered', async () => {
  const { page, errors, close } = await openWalletWithAnn()
  const recipient = await openSendForm(page)
  // A name alone pays nobody: it leads to where its owner is chosen.
  await recipient.fill('ann')
  await page.getByText('choose one from your address book').click()
  await press(page, 'Ann')
  await page.getByRole('heading', { name: 'Address book' }).waitFor({ state: 'detached' })
  await expect.poll(() => recipient.inputValue()).toBe(friend)
  await page.getByText('Ann', { exact: true }).waitFor()

  // Above the keyboard of a small phone, too, a thief's address is warned of before anything can be pressed.
  await page.setViewportSize({ width: 320, height: 318 })
  // 8 characters, 28 zeros and 6 characters make 42, the length of a real address, with the
  // friend's beginning and end. Lower case carries no checksum that could give it away first.
  await recipient.fill(`${friend.slice(0, 8)}${'0'.repeat(28)}${friend.slice(-6)}`.toLowerCase())
  await seeAbove({
    text: page.getByText('It only looks like it'),
    button: page.getByRole('button', { name: 'Next' }),
  })
  await page.setViewportSize({ width: 390, height: 844 })

  await forgeAddress(page)
  await openContacts(page)
  await page.getByText('Somebody changed your address book').waitFor()
  // The form beneath is still in sight for a moment.
  await expect.poll(() => page.getByText('Ann', { exact: true }).filter({ visible: true }).count()).toBe(0)
  await press(page, 'Reset address book')
  // The $ completes the pattern that press builds: ^Reset$ matches the confirming button but not
  // the one named Reset address book.
  await press(page, 'Reset$')
  await confirmByPasscode(page)
  await page.getByText('No addresses').waitFor()
  expect(errors).toEqual([])
  await close()
})

test('with the allow list on, only own accounts and allowed recipients can be sent to', async () => {
  const { page, errors, close } = await openWalletWithAnn()
  const onlyAllowed = page.getByRole('switch', { name: 'Only send to allowed recipients' })
  await press(page, 'Settings')
  await press(page, 'Security')
  await press(page, 'Protection')
  await onlyAllowed.click()
  await confirmByPasscode(page)
  await expect.poll(() => onlyAllowed.getAttribute('aria-checked')).toBe('true')
  await page.goto(app.url)
  await unlock(page)

  const recipient = await openSendForm(page)
  await page.getByRole('textbox', { name: 'Amount' }).fill('1')
  const next = page.getByRole('button', { name: 'Next' })
  // This is Ann's address, so the refusal also shows that being in the address book isn't enough
  // to be allowed.
  await recipient.fill(friend)
  await page.getByText('You only send to allowed recipients').waitFor()
  expect(await next.getAttribute('aria-disabled')).toBe('true')
  await page.getByText('Allow this address').click()
  await press(page, 'Save')
  await confirmByPasscode(page)
  await expect.poll(() => next.getAttribute('aria-disabled')).not.toBe('true')
  await next.click()
  await page.getByText('-1 ETH').waitFor()
  expect(errors).toEqual([])
  await close()
})

test('a passcode change that the app’s end cuts off leaves the address book readable', async () => {
  const { page, close } = await openWalletWithAnn()
  // The first is the passcode in force, the second the one that a round tries to change to. They
  // swap whenever a change went through, so the next round changes back.
  let [current, other] = [passcode, '246813']
  for (const cutAfterMs of [200, 400, 600]) {
    await press(page, 'Settings')
    await press(page, 'Security')
    await press(page, 'Change passcode')
    const question = page.getByRole('dialog', { name: 'Enter your passcode' })
    await question.getByRole('textbox').focus()
    await page.keyboard.type(current)
    await page.getByText('New passcode').waitFor()
    // The new passcode and its repetition are typed in one run, 246813246813 in the first round.
    await page.keyboard.type(other + other)
    // The delay counts from the last key, so the three rounds reload at different moments after
    // the change was asked for.
    await page.waitForTimeout(cutAfterMs)
    await page.goto(app.url)

    const lock = page.getByRole('heading', { name: 'Enter your passcode' })
    const refusal = page.getByText('Incorrect. Try again.')
    await lock.waitFor()
    await page.getByRole('textbox').focus()
    await page.keyboard.type(current)
    // Either outcome ends the wait: the refusal shows, or the lock is gone. Only then does the
    // refusal tell which passcode holds.
    await expect.poll(async () => (await refusal.isVisible()) || !(await lock.isVisible())).toBe(true)
    const hasChanged = await refusal.isVisible()
    if (hasChanged) {
      ;[current, other] = [other, current]
      // If this one were refused too, the app would stay locked and openSendForm would time out.
      await page.keyboard.type(current)
    }
    await openSendForm(page)
    await openContacts(page)
    // Finding Ann under whichever passcode holds is the proof that the book can still be read.
    await press(page, 'Ann')
    await page.getByRole('heading', { name: 'Address book' }).waitFor({ state: 'detached' })
    await press(page, 'Close')
  }
  await close()
})
