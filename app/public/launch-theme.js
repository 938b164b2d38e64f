// Runs before anything is drawn: whoever chose a dark wallet shouldn't see a white page first.
document.documentElement.dataset.theme = JSON.parse(localStorage.getItem('kelvra:launch_theme') ?? '""')
