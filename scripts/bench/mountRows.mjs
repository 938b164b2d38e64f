// How long the kit takes to mount 1,000 rows of six primitives, against plain views in the same run. It may take
// half as long again; more is an error.
import { measureInPage } from './measureInPage.mjs'

const allowedRatio = 1.5

const result = await measureInPage('mountRows')
const isFastEnough = result.ratio <= allowedRatio
console.log({ ...result, allowedRatio, isFastEnough })
process.exitCode = isFastEnough ? 0 : 1
