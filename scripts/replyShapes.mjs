// Writes down what each answer of our servers has to look like, from the types in `serverCalls`: `readReply` holds
// answers against it. Run it after changing one of these types. With `--check` it only tells whether that was forgotten.
import { readFileSync, writeFileSync } from 'node:fs'
import { fileURLToPath } from 'node:url'
import { API } from 'typescript/sync'
import { SymbolFlags } from '../node_modules/typescript/enums/symbolFlags.js'
import { TypeFlags } from '../node_modules/typescript/enums/typeFlags.js'

const root = fileURLToPath(new URL('..', import.meta.url))
const folder = `${root}packages/shared/src/endpoints/`
const source = `${folder}serverCalls.ts`
const target = `${folder}replyShapes.generated.ts`

const api = new API({ cwd: root })
const { options } = api.parseConfigFile(`${root}tsconfig.json`)
const { checker } = api.createProgram([source], options).getProject()

/** Texts and numbers of a kind of their own, by the names of their types. */
const kinds = new Map([
  ['DecimalText', 'decimal'],
  ['ShownText', 'shownText'],
  ['ShownDecimal', 'shownDecimal'],
  ['ShownNumber', 'shownNumber'],
])

/** By the names of their types; those that are used again stand there once. */
const named = new Map()

const describeFields = (type) => {
  const fields = checker.getPropertiesOfType(type).map((field) => {
    const mark = field.flags & SymbolFlags.Optional ? '?' : ''
    return [`${field.name}${mark}`, describe(checker.getTypeOfSymbol(field))]
  })
  const others = type.getStringIndexType()
  // An answer without a meaning.
  if (others && others.flags & TypeFlags.Never) return 'any'
  return Object.fromEntries(others ? [...fields, ['*', describe(others)]] : fields)
}

const describeUnion = (type) => {
  const shapes = type
    .getTypes()
    .filter(({ flags }) => !(flags & TypeFlags.Undefined))
    .map((part) => JSON.stringify(describe(part)))
  // Of an enumeration's values, servers may get to know more than this wallet does.
  const words = shapes.filter((shape) => shape.startsWith('"='))
  const others = shapes.map((shape) => (words.length > 1 && words.includes(shape) ? '"text"' : shape))
  const different = [...new Set(others)].toSorted().map((shape) => JSON.parse(shape))
  return different.length === 1 ? different[0] : { '|': different }
}

function describe(type) {
  const is = (flags) => (type.flags & flags) !== 0
  const kind = kinds.get(type.getAliasSymbol()?.name)
  if (kind) return kind
  if (is(TypeFlags.AnyOrUnknown)) return 'any'
  if (is(TypeFlags.Null)) return 'null'
  if (is(TypeFlags.BooleanLike)) return 'flag'
  if (type.isUnionType()) return describeUnion(type)
  if (type.isStringLiteralType()) return `=${type.value}`
  if (is(TypeFlags.StringLike)) return 'text'
  if (is(TypeFlags.NumberLike)) return 'number'
  if (type.isIntersectionType() && type.getTypes().some(({ flags }) => flags & TypeFlags.String))
    return 'text'
  if (checker.isArrayType(type) || type.isTupleType()) return checker.getTypeArguments(type).map(describe)

  const name = type.getAliasSymbol()?.name
  if (!name || type.getAliasTypeArguments()?.length) return describeFields(type)
  const known = named.get(name)
  if (known && known.id !== type.id) throw new Error(`Two types of answers are called ${name}`)
  if (!known) {
    const entry = { id: type.id }
    named.set(name, entry)
    entry.shape = describeFields(type)
  }
  return named.get(name).shape === 'any' ? 'any' : name
}

const exports = checker.getExportsOfModule(checker.getSymbolOfSourceFile(source))
const table = checker.getTypeOfSymbol(exports.find(({ name }) => name === 'serverCalls'))
const calls = checker.getPropertiesOfType(table).map((call) => {
  const types = checker.getTypeOfSymbol(checker.getTypeOfSymbol(call).getProperty('types'))
  return [call.name, describe(checker.getTypeOfSymbol(types.getNonNullableType().getProperty('reply')))]
})
api.close()

const write = (entries) =>
  entries.map(([name, shape]) => `  ${JSON.stringify(name)}: ${JSON.stringify(shape)},`).join('\n')
const text = `// Written by scripts/replyShapes.mjs from the types in serverCalls.ts.
import type { ReplyShape } from './ReplyShape'
import type { ServerCallName } from './serverCalls'

export const namedShapes: Record<string, ReplyShape> = {
${write([...named].flatMap(([name, { shape }]) => (shape === 'any' ? [] : [[name, shape]])))}
}

export const replyShapes: Record<ServerCallName, ReplyShape> = {
${write(calls)}
}
`
if (!process.argv.includes('--check')) writeFileSync(target, text)
else if (readFileSync(target, 'utf8') !== text) {
  console.error('Types of answers have changed: node scripts/replyShapes.mjs')
  process.exitCode = 1
}
