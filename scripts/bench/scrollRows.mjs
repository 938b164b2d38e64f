// Whether lists show their rows where they are scrolled to: 5,000 rows, 500 tokens and 500 NFTs with pictures. At 20
// random places of each, the middle of the window has to have a row after two frames.
import { measureInPage } from './measureInPage.mjs'

const result = await measureInPage('scrollRows')
const isFastEnough = Object.values(result).every(({ empty }) => empty === 0)
console.log({ ...result, isFastEnough })
process.exitCode = isFastEnough ? 0 : 1
