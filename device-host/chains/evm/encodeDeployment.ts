import { createRequire } from 'node:module'
import { AbiCoder, concat } from 'ethers'
import { isRecord, readFields, readText } from '../../readFields'

export type Contract = {
  /** Where it will lie. The test tells the new address of one that was changed. */
  address: string
  /** Its build, which stays in its package: those have licences of their own. */
  file: string
  /** Of the constructor's values. */
  types?: string[]
  values?: unknown[]
  /** Tells contracts apart that are the same in all else. */
  salt?: number
  /** Where the contracts lie whose code it uses, by name. */
  libraries?: Record<string, string>
}

const load = createRequire(import.meta.url)

/** A build has a gap wherever the address of a library belongs. */
const insertLibraries = ({
  code,
  build,
  libraries,
}: {
  code: string
  build: Record<string, unknown>
  libraries: Record<string, string>
}) => {
  const files = isRecord(build.linkReferences) ? Object.values(build.linkReferences) : []
  const gaps = files.flatMap((file) => Object.entries(readFields(file)))
  return gaps.reduce((filled, [name, places]) => {
    const address = libraries[name]?.slice(2)
    if (!address) throw new Error(`The library ${name} has no place`)
    const starts = Array.isArray(places) ? places.map((place) => 2 * Number(readFields(place).start)) : []
    return starts.reduce((text, start) => text.slice(0, start) + address + text.slice(start + 40), filled)
  }, code)
}

/** What makes the deployer put the contract at its place. */
export const encodeDeployment = ({
  file,
  types = [],
  values = [],
  salt = 0,
  libraries = {},
}: Contract): string => {
  const build = readFields(load(file))
  const code = readText(build, 'bytecode').replace(/^0x/, '')
  const encoder = AbiCoder.defaultAbiCoder()
  return concat([
    encoder.encode(['uint256'], [salt]),
    `0x${insertLibraries({ code, build, libraries })}`,
    encoder.encode(types, values),
  ])
}
