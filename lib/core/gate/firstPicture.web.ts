// Asked for before the app has run: on a cheap phone that takes as long as the picture's way here.
if (location.pathname === '/') new Image().src = require('@/assets/kesro-logo.png').uri

export {}
