import type { ComponentType } from 'react'
import { flushSync } from 'react-dom'
import { createRoot } from 'react-dom/client'
import { KitRow } from './KitRow'
import { PlainRow } from './PlainRow'

const rows = Array.from({ length: 1000 }, (_, at) => at)
const rounds = 25

/** Milliseconds to render the rows and to lay them out. */
function mount(Row: ComponentType<{ at: number }>): number {
  const host = document.body.appendChild(document.createElement('div'))
  const root = createRoot(host)
  const start = performance.now()
  flushSync(() => root.render(rows.map((at) => <Row key={at} at={at} />)))
  host.getBoundingClientRect()
  const time = performance.now() - start
  flushSync(() => root.unmount())
  host.remove()
  return time
}

const median = (times: number[]) =>
  times.toSorted((a, b) => a - b)[Math.floor(times.length / 2)] ?? Number.NaN

const kit: number[] = []
const plain: number[] = []
const ratios: number[] = []
// One after the other, so that a busy machine slows both alike. The first rounds warm the compiler.
for (let round = -3; round < rounds; round++) {
  const plainMs = mount(PlainRow)
  const kitMs = mount(KitRow)
  if (round < 0) continue
  plain.push(plainMs)
  kit.push(kitMs)
  ratios.push(kitMs / plainMs)
}

document.title = JSON.stringify({ kitMs: median(kit), plainMs: median(plain), ratio: median(ratios) })
