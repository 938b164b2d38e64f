import { fireEvent, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { platform } from '@platform/index'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { fileLogger } from '@shared/logger/fileLogger'
import { SuggestionList } from './SuggestionList'

async function readLog() {
  await fileLogger.getLogFilePath('log')
  const files = await platform.files.list(`${platform.files.cacheFolder}/logs`)
  return (await Promise.all(files.map(({ path }) => platform.files.readText(path)))).join('')
}

test('the words of a phrase never get into the log', async () => {
  const choose = vi.fn<(word: string) => void>()
  render(<SuggestionList suggestions={['abandon', 'ability']} onPressItem={choose} />)
  fireEvent.click(screen.getByRole('button', { name: 'abandon' }))
  expect(choose).toHaveBeenCalledWith('abandon')
  defaultLogger.app.page.pageView('afterwards')
  await vi.waitFor(async () => expect(await readLog()).toContain('afterwards'))
  expect(await readLog()).not.toContain('abandon')
})
