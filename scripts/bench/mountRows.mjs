// How long the kit takes to mount 1,000 rows of six primitives, against plain views in the same run. It may take
// half as long again; more is an error.
import { fileURLToPath } from 'node:url'
import { measureInPage } from './measureInPage.mjs'

const allowedRatio = 1.5

export async function mountRows() {
  const result = await measureInPage('mountRows')
  return { ...result, allowedRatio, isFastEnough: result.ratio <= allowedRatio }
}

if (process.argv[1] === fileURLToPath(import.meta.url)) {
  const result = await mountRows()
  console.log(result)
  process.exitCode = result.isFastEnough ? 0 : 1
}
