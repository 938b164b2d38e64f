// Whether a list of 5,000 rows shows them where it is scrolled to: at 20 random places the middle of the window has
// to have a row after two frames.
import { measureInPage } from './measureInPage.mjs'

const result = await measureInPage('scrollRows')
const isFastEnough = result.empty === 0
console.log({ ...result, isFastEnough })
process.exitCode = isFastEnough ? 0 : 1
