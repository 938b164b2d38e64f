import { createRequire } from 'node:module'

/** The program itself, not the script that npm puts before it: killing that would leave the chain running. */
export const findAnvil = (): string => {
  const processor = process.arch === 'x64' ? 'amd64' : process.arch
  try {
    const npmPackage = createRequire(import.meta.url).resolve('@foundry-rs/anvil/package.json')
    return createRequire(npmPackage).resolve(`@foundry-rs/anvil-${process.platform}-${processor}/bin/anvil`)
  } catch (cause) {
    throw new Error(
      `The local test chain's program for ${process.platform} on ${process.arch} is not installed: run "npm ci"`,
      { cause },
    )
  }
}
