// How long the SDK takes for an address on a device that is found already, beside its bare exchanges with the same
// device: any timer that it waits for would take longer. And how long after Confirm the device asks.
import { buildIfOld } from '../lib/build.mjs'
import { measureInPage } from './measureInPage.mjs'
import { openJourneySupport } from './openJourneySupport.mjs'

const allowedRatio = 2
const allowedMsToQuestion = 500
const rounds = 5

const timeQuestions = async () => {
  buildIfOld()
  const { load, close } = await openJourneySupport()
  const { startApp, createFirstAddress } = await load('startApp')
  const { connectDevice } = await load('connectDevice')
  const { closeBrowsers } = await load('openPhone')
  const { fillInSend, friend } = await load('fillInSend')
  const app = await startApp()
  const times = []
  try {
    const { page, device } = await connectDevice({ url: createFirstAddress(app.url) })
    await fillInSend(page, { amount: '1' })
    await page.getByRole('button', { name: 'Next' }).last().click()
    for (let round = 0; round < rounds; round++) {
      const confirm = page.getByRole('button', { name: 'Confirm', disabled: false }).last()
      await confirm.waitFor()
      const isAsked = device.getByText(friend).waitFor()
      const pressedAt = performance.now()
      // A second click at the same place counts only half a second after what lay there has gone.
      await confirm.press('Enter')
      await isAsked
      times.push(performance.now() - pressedAt)
      await device.getByRole('button', { name: 'Reject' }).click()
    }
  } finally {
    await closeBrowsers()
    await app.stop()
    await close()
  }
  return Math.round(times.toSorted((a, b) => a - b)[Math.floor(rounds / 2)])
}

const { ms, bareMs, ratio } = await measureInPage('hardware')
const msToQuestion = await timeQuestions()
const isFastEnough = ratio <= allowedRatio && msToQuestion <= allowedMsToQuestion
console.log({
  evmGetAddress: { ms, bareMs, ratio, allowedRatio },
  confirm: { msToQuestion, allowedMsToQuestion },
  isFastEnough,
})
process.exitCode = isFastEnough ? 0 : 1
