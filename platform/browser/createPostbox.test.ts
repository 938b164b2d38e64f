/*
 * Checks that posts are held from `standStill` on and sent in order once the latest `goOn` has
 * ended, even by an error. Each `run` hangs until the test rejects it through `ends`.
 */
import { expect, it } from 'vitest'
import type { WebView } from '../ports/webView'
import { createPostbox } from './createPostbox'

it('posts nothing to sites that stand still', async () => {
  const ends: (() => void)[] = []
  const run = () =>
    new Promise<never>((_resolve, reject) => ends.push(() => reject(new Error('No extension'))))
  const postbox = createPostbox({ run: run as WebView['run'] })
  const sent: number[] = []
  const post = (number: number) => postbox.post(() => sent.push(number))
  const ask = (command: 'standStill' | 'goOn') => postbox.run(command, undefined).catch(() => undefined)

  post(1)
  void ask('standStill')
  post(2)
  const first = ask('goOn')
  void ask('standStill')
  post(3)
  // Ends the first `goOn`, which a later `standStill` has overtaken: nothing may be sent.
  ends[1]()
  await first
  expect(sent).toEqual([1])
  const second = ask('goOn')
  post(4)
  ends[3]()
  await second
  post(5)
  expect(sent).toEqual([1, 2, 3, 4, 5])
})
