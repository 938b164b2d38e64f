// `npm run dev`, beside a running `npm start`: builds the page again after each edit. The host serves it as it is then.
import { build } from 'vite'

const watcher = await build({
  logLevel: 'error',
  // The host serves more from that folder, and open pages still load parts of the last build.
  build: { watch: {}, minify: false, emptyOutDir: false },
})
watcher.on('event', (event) => {
  if (event.code === 'BUNDLE_END') console.log('Built. Reload the page to see it.')
  if ('result' in event) void event.result.close()
})
