import './shell/open-record';
import './shell/start';
