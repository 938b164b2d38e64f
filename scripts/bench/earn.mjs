// How long the local earn server takes to tell of a product and of what an account has in it, beside bare reads of its
// contracts.
import { openJourneySupport } from './openJourneySupport.mjs'

const mostMsOnTop = 50

const code = await openJourneySupport()
try {
  const { measureAnswers } = await code.load('../../../scripts/bench/earn/measureAnswers')
  const result = await measureAnswers()
  const { bareReadsMs, ...answers } = result
  const isFastEnough = Object.values(answers).every((ms) => ms - bareReadsMs <= mostMsOnTop)
  console.log({ ...result, mostMsOnTop, isFastEnough })
  process.exitCode = isFastEnough ? 0 : 1
} finally {
  await code.close()
}
