// One line an icon, so that a page loads no more of them than it shows.
export { default as blockIcon } from '@material-symbols/svg-500/rounded/block.svg?raw';
export { default as buildCircleIcon } from '@material-symbols/svg-500/rounded/build_circle.svg?raw';
export { default as closeIcon } from '@material-symbols/svg-500/rounded/close.svg?raw';
export { default as cloudOffIcon } from '@material-symbols/svg-500/rounded/cloud_off.svg?raw';
export { default as constructionIcon } from '@material-symbols/svg-500/rounded/construction.svg?raw';
export { default as errorIcon } from '@material-symbols/svg-500/rounded/error.svg?raw';
export { default as eventAvailableIcon } from '@material-symbols/svg-500/rounded/event_available.svg?raw';
export { default as gavelIcon } from '@material-symbols/svg-500/rounded/gavel.svg?raw';
export { default as groupsIcon } from '@material-symbols/svg-500/rounded/groups.svg?raw';
export { default as hourglassBottomIcon } from '@material-symbols/svg-500/rounded/hourglass_bottom.svg?raw';
export { default as loginIcon } from '@material-symbols/svg-500/rounded/login.svg?raw';
export { default as reportIcon } from '@material-symbols/svg-500/rounded/report.svg?raw';
export { default as savingsIcon } from '@material-symbols/svg-500/rounded/savings.svg?raw';
export { default as searchOffIcon } from '@material-symbols/svg-500/rounded/search_off.svg?raw';
export { default as speedIcon } from '@material-symbols/svg-500/rounded/speed.svg?raw';
export { default as timerIcon } from '@material-symbols/svg-500/rounded/timer.svg?raw';
export { default as wifiOffIcon } from '@material-symbols/svg-500/rounded/wifi_off.svg?raw';
