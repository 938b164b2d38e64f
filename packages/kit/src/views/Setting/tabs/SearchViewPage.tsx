/*
 * Searches the settings as the user types. The text lives in this page's state and goes to
 * FoundRows together with the sections from the config context, so no search is submitted.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Page, SearchBar } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { FoundRows } from '../list/FoundRows'
import { useConfigContext } from '../sections/ConfigContext'

export function SearchViewPage() {
  const { formatMessage } = useIntl()
  const { settingsConfig } = useConfigContext()
  const [searchKey, setSearchKey] = useState('')
  const placeholder = formatMessage({ id: ETranslations.settings_search })
  // Text of spaces alone shows no rows, but FoundRows gets the text as typed, untrimmed.
  return (
    <Page scrollEnabled>
      <Page.Header title={placeholder} />
      <Page.Body>
        <SearchBar
          value={searchKey}
          onChangeText={setSearchKey}
          placeholder={placeholder}
          containerProps={{ mx: '$5', mb: '$3' }}
        />
        {searchKey.trim() && <FoundRows searchKey={searchKey} settingsConfig={settingsConfig} />}
      </Page.Body>
    </Page>
  )
}
