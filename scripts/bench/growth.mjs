// What grows with all that was ever done: how long it takes with much of it, beside the same with little.
import { measureInPage } from './measureInPage.mjs'

/** Well above what is usual, and below what it takes to go through all that is stored. */
const allowedRatios = {
  checkRecipientWith400Accounts: 40,
  endPaymentWith2000Swaps: 16,
  openDatabaseWith5000Signatures: 2,
  spend101CoinsOfLargePayouts: 8,
}

const results = Object.entries(await measureInPage('growth')).map(([work, { ms, smallMs }]) => {
  const [ratio, allowedRatio] = [ms / smallMs, allowedRatios[work]]
  return [work, { ms, smallMs, ratio, allowedRatio, isFastEnough: ratio <= allowedRatio }]
})
console.log(Object.fromEntries(results))
process.exitCode = results.every(([, { isFastEnough }]) => isFastEnough) ? 0 : 1
