// `npm run bench`: what has to stay fast, measured in Chromium.
import { mountRows } from './bench/mountRows.mjs'
import { scrollRows } from './bench/scrollRows.mjs'

for (const measure of [mountRows, scrollRows]) {
  const result = await measure()
  console.log(measure.name, result)
  if (!result.isFastEnough) process.exitCode = 1
}
