// Signs the table of server addresses: IP_TABLE_SIGNING_KEY=0x… node scripts/signIpTable.mjs [FILE]
// The app accepts it when its build names the printed address as VITE_CDN_SIGNER_ADDRESS.
import { readFileSync, writeFileSync } from 'node:fs'
import { Wallet } from 'ethers'

const builtIn = new URL('../packages/shared/src/ipTable/defaultIpTable.json', import.meta.url)
const file = process.argv[2] ?? builtIn
const key = process.env.IP_TABLE_SIGNING_KEY
if (!key) {
  console.error('Put the private key into IP_TABLE_SIGNING_KEY')
  process.exit(2)
}

/** The signed text doesn't depend on the order in which the file has its fields. */
const sorted = (value) => {
  if (Array.isArray(value)) return value.map(sorted)
  if (value === null || typeof value !== 'object') return value
  return Object.fromEntries(
    Object.keys(value)
      .sort()
      .map((name) => [name, sorted(value[name])]),
  )
}

const { signature: _old, ...content } = JSON.parse(readFileSync(file, 'utf8'))
const signer = new Wallet(key)
const signature = signer.signMessageSync(JSON.stringify(sorted(content)))
writeFileSync(file, `${JSON.stringify({ ...content, signature }, null, 2)}\n`)
console.log(`Signed by ${signer.address}`)
