import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { setTimeout } from 'node:timers/promises'
import { expect, it } from 'vitest'
import { takeTurn } from './takeTurn.mjs'

const killDuringTurn = async () => {
  const code = `
    import { takeTurn } from ${JSON.stringify(new URL('takeTurn.mjs', import.meta.url))}
    await takeTurn()
    console.log('taken')`
  const start = spawn(process.execPath, ['--input-type=module', '--eval', code])
  await once(start.stdout, 'data')
  start.kill('SIGKILL')
  await once(start, 'exit')
}

it('lets starts in one folder install and build one after the other, also after one that was killed', async () => {
  await killDuringTurn()
  const running = new Set<number>()
  const start = async (id: number) => {
    const endTurn = await takeTurn()
    running.add(id)
    await setTimeout(50)
    expect([...running]).toEqual([id])
    running.delete(id)
    endTurn()
  }
  await Promise.all([1, 2, 3].map(start))
})
