// The same page is the wallet and, in its frame under another origin, the site.
await(window.parent === window ? import('./wallet') : import('./site'))
