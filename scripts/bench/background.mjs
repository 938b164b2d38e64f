// How long the background takes for what the user waits for, beside the same work by the bare library in the same
// run. Stretching a password takes most of it: doing that once too often is an error.
import { measureInPage } from './measureInPage.mjs'

const allowedRatios = {
  unlock: 1.5,
  createWallet: 1.8,
  derive20Accounts: 6,
  preview100Accounts: 3,
  derive20SolanaAccounts: 3,
  derive20CardanoAccounts: 3,
  derive20AccountsInFourTypes: 3,
  import20Accounts: 1.5,
  payWith1000Coins: 1,
  reencrypt200Credentials: 2.5,
  read10000Accounts: 1,
  open500Recipients: 0.5,
  seal2000SyncItems: 5,
}

const results = Object.entries(await measureInPage('background')).map(([work, { ms, bareMs, ratio }]) => {
  const allowedRatio = allowedRatios[work]
  return [work, { ms, bareMs, ratio, allowedRatio, isFastEnough: ratio <= allowedRatio }]
})
console.log(Object.fromEntries(results))
process.exitCode = results.every(([, { isFastEnough }]) => isFastEnough) ? 0 : 1
