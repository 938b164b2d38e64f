// Whether a list of 5,000 rows shows them where it is scrolled to: at 20 random places the middle of the window has
// to have a row after two frames.
import { fileURLToPath } from 'node:url'
import { measureInPage } from './measureInPage.mjs'

export async function scrollRows() {
  const result = await measureInPage('scrollRows')
  return { ...result, isFastEnough: result.empty === 0 }
}

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  const result = await scrollRows()
  console.log(result)
  process.exitCode = result.isFastEnough ? 0 : 1
}
