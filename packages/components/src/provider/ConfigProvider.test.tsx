import { act, render, screen } from '@testing-library/react'
import { FormattedMessage } from 'react-intl'
import { expect, test, vi } from 'vitest'
import { ETranslations } from '@shared/locale/ETranslations'
import { ConfigProvider } from './ConfigProvider'

test('the screens show once their language is there, and a change of theme renders none of them again', async () => {
  const rendered = vi.fn()
  const onLocaleChange = vi.fn()
  function Screen() {
    rendered()
    return <FormattedMessage id={ETranslations.global_cancel} />
  }
  const screenElement = <Screen />
  const show = (theme: 'light' | 'dark') => (
    <ConfigProvider theme={theme} locale="en" onLocaleChange={onLocaleChange} HyperlinkText={() => null}>
      {screenElement}
    </ConfigProvider>
  )
  const { rerender, container } = render(show('light'))
  expect(container.textContent).toBe('')
  await act(async () => undefined)
  expect(screen.getByText('Cancel')).toBeDefined()
  expect(onLocaleChange).toHaveBeenCalledExactlyOnceWith('en')

  rerender(show('dark'))
  expect(document.documentElement.dataset.theme).toBe('dark')
  expect(rendered).toHaveBeenCalledTimes(1)
})
