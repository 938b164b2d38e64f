/*
 * Checks that messages to a named frame wait while sites stand still, and that those to a nameless
 * frame don't.
 */
import { expect, it } from 'vitest'
import { createWebView } from './webView'

it('reaches the app’s own frames also while sites stand still', async () => {
  const webView = createWebView()
  const sent: string[] = []
  const connect = (name: string) => {
    const frame = document.createElement('iframe')
    frame.name = name
    // Replaces the frame's window by one that only notes whose message arrived.
    Object.defineProperty(frame, 'contentWindow', { value: { postMessage: () => sent.push(name) } })
    return webView.connect({ frame, onMessage: () => undefined })
  }
  const pages = [connect(''), connect('site')]
  // Whether the command itself succeeds doesn't matter here, only what becomes of the messages.
  await webView.run('standStill', undefined).catch(() => undefined)
  for (const page of pages) page.post({ data: 1, origin: '*' })
  expect(sent).toEqual([''])
  await webView.run('goOn', undefined).catch(() => undefined)
  expect(sent).toEqual(['', 'site'])
})
