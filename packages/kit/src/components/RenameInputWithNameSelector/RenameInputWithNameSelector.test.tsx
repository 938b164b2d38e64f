/*
 * Stores two renames, then picks the oldest name from the select and expects it in the field. It
 * covers the whole way from the stored history through the list to the form's value.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react'
import { useState } from 'react'
import { RawIntlProvider } from 'react-intl'
import { expect, test } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { OverlayContainer, Portal } from '@components/index'
import { EChangeHistoryContentType, EChangeHistoryEntityType } from '@shared/enums/changeHistory'
import { appLocale } from '@shared/locale/appLocale'
import { RenameInputWithNameSelector } from './RenameInputWithNameSelector'

const subject = {
  entityId: 'hd-1',
  entityType: EChangeHistoryEntityType.Wallet,
  contentType: EChangeHistoryContentType.Name,
}

/**
 * The field is controlled, so something has to hold its value, or a picked name would never appear
 * in it. The portal container gives overlays a place to be drawn.
 */
function TestForm() {
  const [name, setName] = useState('Now')
  return (
    <RawIntlProvider value={appLocale.intl}>
      <RenameInputWithNameSelector nameHistoryInfo={subject} value={name} onChange={setName} />
      <OverlayContainer>
        <Portal.Container name={Portal.Constant.FULL_WINDOW_OVERLAY_PORTAL} />
      </OverlayContainer>
    </RawIntlProvider>
  )
}

test('a name from before can be picked again', async () => {
  const items = [
    { ...subject, oldValue: 'First', value: 'Second' },
    { ...subject, oldValue: 'Second', value: 'Now' },
  ]
  // Has to be stored before the form is rendered, because the field reads the history when it
  // mounts and not when the history changes.
  await backgroundApiProxy.simpleDb.changeHistory.addChangeHistory({ items })
  render(<TestForm />)
  fireEvent.click(await screen.findByRole('button', { name: 'Earlier names' }))
  await screen.findByText('First')
  // "Second" is part of both changes but is listed once, and "Now" is missing because it is what
  // the field holds.
  expect(screen.getAllByRole('radio').map(({ textContent }) => textContent)).toEqual(['Second', 'First'])
  fireEvent.click(screen.getByText('First'))
  await waitFor(() => expect(screen.getByRole('textbox')).toHaveProperty('value', 'First'))
})
